#include "scene/TilemapDynamicPropsView.h"

#include "engine/stage/Stage.h"

void scene::TilemapDynamicPropsView::CleanProps(Vec2 building) {
    std::erase_if(_plants, [this, building](const Ref<Object>& plant) {
        const bool isNear = (plant->WorldPosition() - building).Length() <= _buildingCleanupRadius;
        if (isNear) {
            Destroy(*plant);
        }
        return isNear;
    });
}
