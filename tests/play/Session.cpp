#include "Session.h"

#include "towns/ChangeLevelController.h"

namespace play {

bool Session::ToFarm() {
    if (!ToTutorial()) {
        return false;
    }
    SkipTutorial();
    return true;
}

bool Session::ToTutorial() {
    for (int frame = 0; frame < 600; ++frame) {
        if (IsOnFarm()) {
            return true;
        }
        Play(.1);
    }
    return false;
}

void Session::LeaveFor(int level) {
    Get<towns::ChangeLevelController>().StartNewLevel(level);
    Play(.1);
}

}  // namespace play
