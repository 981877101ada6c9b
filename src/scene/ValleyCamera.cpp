#include "scene/ValleyCamera.h"

#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "scene/BuildingView.h"
#include "scene/CameraBounds.h"
#include "scene/FogOfWarView.h"
#include "scene/ProductionProgressView.h"
#include "scene/ValleyScene.h"
#include "ui/CameraMove.h"
#include "ui/CameraZoom.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>

namespace {

// How much of the fog is in sight, in world units: one row of clouds above the bar at the bottom of the
// screen, so that no price lies behind the controls there.
constexpr float fogInSight = 6.2f;
constexpr float glide = 1;  // seconds that the camera's flight to the next farm takes

}  // namespace

void scene::StartAnimationController::PlayStartGameAnimation() {
    _move.TargetByPosition(_valley.CameraBounds().CameraStartPos(), duration);
    _zoom.SetDefaultZoom(duration);
}

void scene::ValleyCamera::OnInitialise() {
    CameraBoundsVariants& bounds = _valley.CameraBounds();
    bounds.SetVariant(static_cast<int>(_levels.Level()->buildings.size()));
    _valley.EndOfLevel().SetBounds(bounds.GetLowerBound());
    _camera.SetBounds(bounds.Plane());
    _camera.changeMoveState.Subscribe(
        life, [this](bool isMoving) { _game.Set<world::DisableClickOn3DObjects>(isMoving); });
    _start.PlayStartGameAnimation();
    _valley.Fog().edgeMoves.Subscribe(life, [this](float edge) { FollowFog(edge); });
    _levels.afterLevelLoaded.Subscribe(life, [this] { LookAtFirstFarm(); });
    _game.Select<world::TutorialPassed>().added.Subscribe(life,
                                                          [this](const Change&) { ShowNextFarm(glide); });
}

void scene::ValleyCamera::FarmEntered() { _camera.SetActive(true); }
void scene::ValleyCamera::FarmLeft() { _camera.SetActive(false); }

// The camera stays where it is if the new place is already in sight.
void scene::ValleyCamera::FollowFog(float edge) {
    const Rect valley = _valley.CameraBounds().Plane();
    const float lowest = std::max(edge - fogInSight, valley.y);
    _camera.SetBounds(Rect::Between({valley.x, lowest}, valley.Upper()));
    ShowNextFarm(std::exchange(_isArrival, false) ? 0 : glide);
}

// The camera goes only as far as it must, to show little of the fog.
void scene::ValleyCamera::ShowNextFarm(float seconds) {
    const auto& places = _valley.Buildings();
    const auto next = std::ranges::find_if(places, [this](const Ref<BuildingView>& place) {
        return GetBuildingEntity(_game, place->BuildingNumber()).Has<world::Closed>();
    });
    if (next != places.end() && _levels.LevelLoadCompleted() && _game.Has<world::TutorialPassed>()) {
        const Vec2 price = (*next)->UpgradeRefPoint().WorldPosition();
        const Vec2 view = KeepingStation(_camera.ToSee(price));
        if (!_camera.IsAt(view)) {
            ui::LookAt(life, _camera, view, seconds);
        }
    }
}

// Without a manager the station earns only when it is tapped, so the camera doesn't move it out of sight.
Vec2 scene::ValleyCamera::KeepingStation(Vec2 view) const {
    const int number = definitions::GetIndexSpecifiedBuildings(definitions::BuildingTypeEnum::Train);
    const BuildingView* station = _valley.FindBuilding(number);
    if (!station || GetBuildingEntity(_game, number).Has<world::Automation>()) {
        return view;
    }
    const Vec2 gauge = station->ProgressView().Owner().WorldPosition();
    return _camera.Sees(gauge) ? _camera.ToSee(gauge, view) : view;
}

// Only once that farm is open. The tutorial leads the camera itself.
void scene::ValleyCamera::LookAtFirstFarm() {
    const int number = definitions::GetIndexSpecifiedBuildings(definitions::BuildingTypeEnum::Business);
    const BuildingView* farm = _valley.FindBuilding(number);
    if (farm && _game.Has<world::TutorialPassed>() && GetBuildingEntity(_game, number).Has<world::Opened>()) {
        _camera.TargetByPosition(farm->CameraFocusPosition(), 0);
        _isArrival = true;
    }
}

template<>
Type Describe<scene::StartAnimationController>() {
    return Class<scene::StartAnimationController>("Scene.StartAnimationController")
        .Needs<ui::CameraMove, ui::CameraZoom, scene::ValleyScene>();
}
template<>
Type Describe<scene::ValleyCamera>() {
    return Class<scene::ValleyCamera>("Scene.ValleyCamera")
        .Is<states::IFarmListener>()
        .Needs<Lifetime, scene::ValleyScene, ui::CameraMove, scene::StartAnimationController,
               world::GameWorld, economy::LevelsService>();
}
