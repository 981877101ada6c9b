#include "quests/GoalGuide.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "scene/BuildingView.h"
#include "states/GameStateMachine.h"
#include "tutorial/TutorialArrowView.h"
#include "ui/CameraMove.h"
#include "ui/IScreens.h"
#include "world/Visuals.h"

namespace quests {

namespace {

constexpr float flies = .3f;  // seconds in which the camera moves to the goal of a tapped quest
constexpr double points = 1;  // seconds that the hand stays there

}  // namespace

GoalGuide::GoalGuide(Lifetime& level, Later<states::GameStateMachine> machine, ui::IScreens& screens,
                     ui::CameraMove& camera, const Cameras& cameras, tutorial::TutorialArrowView& arrow,
                     Clock& clock)
    : life(level),
      _machine(machine),
      _screens(screens),
      _camera(camera),
      _cameras(cameras),
      _arrow(arrow),
      _clock(clock) {}

void GoalGuide::Lead(GoalPlace place) {
    if (const auto* seen = place.building.Try<world::BuildingViewRef>()) {
        PointAt(_way.Begin(life), (*seen->buildingView.*place.point)());
    } else if (!place.screen.empty()) {
        _machine->Enter(_machine->FindState(place.screen));
    } else if (!place.shopCategory.empty()) {
        _screens.OpenShop(place.shopCategory);
    } else if (!place.fault.empty()) {
        LogError("[QuestInfoController] Unknown quest info behaviour for types " + std::string(place.fault));
    }
}

Promise<> GoalGuide::PointAt(Lifetime& way, Object& point) {
    const Ref<Object> goal = point;
    co_await ui::BringIntoView(way, _camera, point.WorldPosition(), flies);
    if (goal) {
        _arrow->Show(*goal, definitions::TutorialArrowDirection::Top, {.valley = &_cameras});
    }
    co_await _clock.Real(points);
    if (goal && _arrow) {
        _arrow->Leave(*goal);
    }
}

}  // namespace quests

template<>
Type Describe<quests::GoalGuide>() {
    return Class<quests::GoalGuide>("Quests.GoalGuide")
        .Needs<Lifetime, Later<states::GameStateMachine>, ui::IScreens, ui::CameraMove, Cameras,
               tutorial::TutorialArrowView, Clock>();
}
