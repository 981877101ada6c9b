#pragma once

#include "engine/core/Needs.h"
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

// Leads the player to where he can work for a goal.
class GoalGuide {
public:
    GoalGuide(Lifetime& life, Later<states::GameStateMachine> machine, ui::IScreens& screens,
              ui::CameraMove& camera, const Cameras& cameras, tutorial::TutorialArrowView& arrow,
              Clock& clock);
    Lifetime& life;

    // Done when he has seen it; at once when there is nothing to see, or when another screen has opened.
    Promise<> Lead(Lifetime& visit, GoalPlace place);
    void Stop();
    bool IsAnimatingNow() const { return _isAnimating; }

private:
    Promise<> PointAt(Lifetime& visit, GoalPlace place);

    Later<states::GameStateMachine> _machine;
    ui::IScreens& _screens;
    ui::CameraMove& _camera;
    const Cameras& _cameras;
    Ref<tutorial::TutorialArrowView> _arrow;
    Clock& _clock;
    bool _isAnimating = false;
};

}  // namespace quests
