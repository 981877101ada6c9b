#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/stage/Ref.h"
#include "quests/GoalPlaces.h"

class Clock;
struct Cameras;

namespace states {
class GameStateMachine;
}

namespace tutorial {
class TutorialArrowView;
}

namespace ui {
class CameraMove;
class IScreens;
}  // namespace ui

namespace quests {

// Leads the player to where they can work towards a goal.
class GoalGuide {
public:
    GoalGuide(Lifetime& life, Later<states::GameStateMachine> machine, ui::IScreens& screens,
              ui::CameraMove& camera, const Cameras& cameras, tutorial::TutorialArrowView& arrow,
              Clock& clock);
    Lifetime& life;

    // To another screen, or to a place in the valley, where the view stays and the player can act at once.
    void Lead(GoalPlace place);

private:
    Promise<> PointAt(Lifetime& way, Object& point);

    Later<states::GameStateMachine> _machine;
    ui::IScreens& _screens;
    ui::CameraMove& _camera;
    const Cameras& _cameras;
    Ref<tutorial::TutorialArrowView> _arrow;
    Clock& _clock;
    Phase _way;  // only one at a time
};

}  // namespace quests
