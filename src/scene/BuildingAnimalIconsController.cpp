#include "scene/BuildingAnimalIconsController.h"

#include "definitions/Buildings.h"
#include "engine/core/EnumName.h"
#include "engine/core/Needs.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

std::string scene::BuildingAnimalIconsController::GetIconName(definitions::BuildingResourceType goods) const {
    const Entity animal = GetManagerEntity(_game, std::string(NameOf(goods)) + "_Animal");
    const world::ManagerDefinition* card = animal.Try<world::ManagerDefinition>();
    return card ? card->model->iconName : "";
}

template<>
Type Describe<scene::BuildingAnimalIconsController>() {
    return Class<scene::BuildingAnimalIconsController>("Scene.BuildingAnimalIconsController")
        .Needs<world::GameWorld>();
}
