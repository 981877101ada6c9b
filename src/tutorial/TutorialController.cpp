#include "tutorial/TutorialController.h"

#include "economy/ISaver.h"
#include "engine/core/Fields.h"
#include "engine/core/Needs.h"
#include "persistence/PlayerGlobalsService.h"
#include "world/EcsWorlds.h"
#include "world/Offers.h"
#include "world/Queries.h"
#include "world/ViewState.h"

namespace tutorial {

Promise<> TutorialController::Initialize() {
    Skip();
    return {};
}

void TutorialController::Skip() {
    if (!IsPassed()) {
        for (const EnumName& part : NamesOf(world::ViewAvailableShowType())) {
            SetAvailable(_game, static_cast<world::ViewAvailableShowType>(part.value), true);
        }
        _game.Set<world::StarterPackQueued>(true);
        _game.Set<world::DailyBonusUnlocked>(true);
        _game.Set<world::TutorialPassed>(true);
        _globals.Data()->autoEcsSerialization = true;
        _saver.Save(true);
    }
}

bool TutorialController::IsPassed() const { return _game.Has<world::TutorialPassed>(); }

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialController>() {
    return Class<tutorial::TutorialController>("Tutorial.TutorialController")
        .Is<tutorial::ITutorial, world::ILevelStart>()
        .Needs<world::GameWorld, economy::ISaver, persistence::PlayerGlobalsService>();
}
