#include "scene/ValleyCamera.h"

#include "definitions/Buildings.h"
#include "engine/core/Scope.h"
#include "scene/BuildingView.h"
#include "scene/ValleyScene.h"
#include "ui/CameraMove.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

void scene::ValleyCamera::OnInitialise() {
    const definitions::Valley::Camera& bounds = _valley.Document().camera;
    const BuildingView* farm = _valley.FindBuilding(
        definitions::GetIndexSpecifiedBuildings(definitions::BuildingTypeEnum::Business));
    const bool toFarm = farm && _game.Has<world::TutorialPassed>();
    _camera.SetBounds(Rect::Between(bounds.min, bounds.max));
    _camera.SetActive(true);
    _camera.changeMoveState.Subscribe(
        life, [this](bool isMoving) { _game.Set<world::DisableClickOn3DObjects>(isMoving); });
    _camera.TargetByPosition(toFarm ? farm->CameraFocusPosition() : bounds.start, 0);
}

template<>
Type Describe<scene::ValleyCamera>() {
    return Class<scene::ValleyCamera>("Scene.ValleyCamera")
        .Needs<Lifetime, scene::ValleyScene, ui::CameraMove, world::GameWorld>();
}
