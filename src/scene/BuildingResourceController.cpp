#include "scene/BuildingResourceController.h"

#include "engine/core/Needs.h"
#include "shell/DefinitionsHolder.h"

using definitions::BuildingResourceModel;

const BuildingResourceModel* scene::BuildingResourceController::GetResourceModel(
    definitions::BuildingResourceType type, definitions::BuildingResourceViewType viewType) const {
    for (const BuildingResourceModel& model : _definitions.All<BuildingResourceModel>()) {
        if (model.type == type && model.viewType == viewType) {
            return &model;
        }
    }
    return nullptr;
}

template<>
Type Describe<scene::BuildingResourceController>() {
    return Class<scene::BuildingResourceController>("Scene.BuildingResourceController")
        .Needs<shell::DefinitionsHolder>();
}
