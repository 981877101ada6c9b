#include "scene/ValleyCamera.h"

#include "definitions/Buildings.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "scene/BuildingView.h"
#include "scene/ValleyScene.h"
#include "ui/CameraMove.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"
#include "world/ViewState.h"

void scene::ValleyCamera::OnInitialise() {
    const definitions::Valley::Camera& bounds = _valley.Document().camera;
    _camera.SetBounds(Rect::Between(bounds.min, bounds.max));
    _camera.changeMoveState.Subscribe(
        life, [this](bool isMoving) { _game.Set<world::DisableClickOn3DObjects>(isMoving); });
    _camera.TargetByPosition(bounds.start, 0);
    _levels.afterLevelLoaded.Subscribe(life, [this] { LookAtFirstFarm(); });
}

void scene::ValleyCamera::FarmEntered() { _camera.SetActive(true); }
void scene::ValleyCamera::FarmLeft() { _camera.SetActive(false); }

// Once there is one; and the tutorial leads the camera itself.
void scene::ValleyCamera::LookAtFirstFarm() {
    const int number = definitions::GetIndexSpecifiedBuildings(definitions::BuildingTypeEnum::Business);
    const BuildingView* farm = _valley.FindBuilding(number);
    if (farm && _game.Has<world::TutorialPassed>() && GetBuildingEntity(_game, number).Has<world::Opened>()) {
        _camera.TargetByPosition(farm->CameraFocusPosition(), 0);
    }
}

template<>
Type Describe<scene::ValleyCamera>() {
    return Class<scene::ValleyCamera>("Scene.ValleyCamera")
        .Is<states::IFarmGuest>()
        .Needs<Lifetime, scene::ValleyScene, ui::CameraMove, world::GameWorld, economy::LevelsService>();
}
