#pragma once

#include "engine/stage/Object.h"

#include <vector>

namespace scene {

// Plants that make room for buildings.
class TilemapDynamicPropsView final : public Component {
public:
    explicit TilemapDynamicPropsView(float buildingCleanupRadius, bool singleBuildingPropMode = false)
        : _buildingCleanupRadius(buildingCleanupRadius), _singleBuildingPropMode(singleBuildingPropMode) {}

    void Add(Object& plant) { _plants.emplace_back(plant); }
    void CleanProps(Vec2 building);

    // Places that have no building in this level are cleared as well.
    bool SingleBuildingPropMode() const { return _singleBuildingPropMode; }

private:
    std::vector<Ref<Object>> _plants;
    float _buildingCleanupRadius;  // in units of the world
    bool _singleBuildingPropMode;
};

}  // namespace scene
