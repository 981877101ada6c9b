#include "managers/StepFactor.h"

#include "definitions/GlobalConstants.h"
#include "economy/BuildingParamController.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "engine/stage/Camera.h"
#include "foundation/ObjectPool.h"
#include "scene/BuildingView.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

namespace managers {

// The highest level counts as a step, too, but multiplies nothing.
void StepFactor::Show(Entity building, int level) const {
    const definitions::BaseBuildingModel& model = *building.Get<world::BuildingDefinition>().model;
    const definitions::BuildingStepSpec* step = economy::BuildingParamController::GetStepSpec(model, level);
    if (step && level == step->levels.min &&
        _game.Has<world::IncreaseFarmMultiplierAnimationAvailableShow>() &&
        _definitions.Get<definitions::GlobalConstants>().enableUpgradeBuildingMultiplier &&
        !GetManagerEntities(_game, model.resourceType, _levels.LevelType()).empty()) {
        const scene::BuildingView& view = *building.Get<world::BuildingViewRef>().buildingView;
        view.ShowFactor(_pool, step->multiplier, RoomOver(view.Owner().WorldPosition()));
    }
}

float StepFactor::RoomOver(Vec2 ground) const {
    constexpr float quests = 190;  // with the counters above them
    return _cameras.ui.screen.y / 2 - quests - (_cameras.WorldToUi() * ground).y;
}

}  // namespace managers

template<>
Type Describe<managers::StepFactor>() {
    return Class<managers::StepFactor>("Managers.StepFactor")
        .Needs<world::GameWorld, economy::LevelsService, shell::DefinitionsHolder, foundation::ObjectPool,
               Cameras>();
}
