#pragma once

#include "definitions/Buildings.h"

namespace shell {
class DefinitionsHolder;
}

namespace scene {

// How goods look, by their type and by the look that a level gives them.
class BuildingResourceController {
public:
    explicit BuildingResourceController(const shell::DefinitionsHolder& definitions)
        : _definitions(definitions) {}

    const definitions::BuildingResourceModel* GetResourceModel(
        definitions::BuildingResourceType type, definitions::BuildingResourceViewType viewType) const;

private:
    const shell::DefinitionsHolder& _definitions;
};

}  // namespace scene
