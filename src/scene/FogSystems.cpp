#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "scene/BuildingView.h"
#include "scene/FogOfWarView.h"
#include "scene/TilemapDynamicPropsView.h"
#include "scene/ValleyScene.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Visuals.h"

#include <limits>

using namespace world;

// As buildings open along the road, the fog goes back and plants make room.
namespace scene {

namespace {

Vec2 PlaceOf(Entity building) {
    return building.Get<world::BuildingViewRef>().buildingView->Owner().WorldPosition();
}

}  // namespace

// Nothing grows near a building. The fog's edge follows the lowest open one, until all are open;
// `FogOfWarView` decides how fast it moves.
class VisualDynamicPropsRemoveSystem final : public System {
public:
    VisualDynamicPropsRemoveSystem(GameWorld& game, VisualsWorld& visuals, ValleyScene& valley)
        : _visuals(visuals),
          _valley(valley),
          _buildings(game.Select<world::BuildingViewRef>()),
          _opened(game.Select(All<world::BuildingViewRef, Opened>())) {}

    void Execute() override {
        ClearMeadow();
        MoveFog();
    }

private:
    void ClearMeadow() {
        const auto count = static_cast<int>(_buildings.Size());
        const RemovedPropsBuildingCount* known = _visuals.Try<RemovedPropsBuildingCount>();
        if (known && known->value == count) {
            return;
        }
        _visuals.Replace<RemovedPropsBuildingCount>(count);
        for (const Entity building : _buildings) {
            _valley.Meadow().CleanProps(PlaceOf(building));
        }
        // The next place after the last building keeps its plants.
        const std::vector<Ref<BuildingView>>& places = _valley.Buildings();
        for (std::size_t i = _buildings.Size() + 1;
             _valley.Meadow().SingleBuildingPropMode() && i < places.size(); ++i) {
            _valley.Meadow().CleanProps(places[i]->Owner().WorldPosition());
        }
    }

    void MoveFog() {
        const int count = static_cast<int>(_opened.Size());
        const PurchasedBuildingsCount* known = _visuals.Try<PurchasedBuildingsCount>();
        if (count == 0 || (known && known->value == count)) {
            return;
        }
        _visuals.Replace<PurchasedBuildingsCount>(count);
        if (_opened.Size() == _buildings.Size()) {
            _valley.Fog().Hide();
        } else {
            _valley.Fog().SetFogOfWarBuildingPos(Lowest());
        }
    }

    Vec2 Lowest() const {
        Vec2 lowest{0, std::numeric_limits<float>::max()};
        for (const Entity building : _opened) {
            const Vec2 place = PlaceOf(building);
            lowest = place.y < lowest.y ? place : lowest;
        }
        return lowest;
    }

    VisualsWorld& _visuals;
    ValleyScene& _valley;
    Group& _buildings;
    Group& _opened;
};

// The wild plants on a closed place go when its farm is bought.
class VisualDynamicPropsBuiltRemoveSystem final : public System {
public:
    VisualDynamicPropsBuiltRemoveSystem(GameWorld& game, ValleyScene& valley)
        : _valley(valley),
          _new(game.Select(All<world::BuildingViewRef, Opened>().None<RemovedDynamicProps>())) {}

    void Execute() override {
        for (const Entity building : _new) {
            building.Set<RemovedDynamicProps>(true);
            _valley.Wild().CleanProps(PlaceOf(building));
        }
    }

private:
    ValleyScene& _valley;
    Group& _new;
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<VisualDynamicPropsRemoveSystem>() {
    return Class<VisualDynamicPropsRemoveSystem>("Scene.VisualDynamicPropsRemoveSystem")
        .Needs<GameWorld, VisualsWorld, ValleyScene>();
}
template<>
Type Describe<VisualDynamicPropsBuiltRemoveSystem>() {
    return Class<VisualDynamicPropsBuiltRemoveSystem>("Scene.VisualDynamicPropsBuiltRemoveSystem")
        .Needs<GameWorld, ValleyScene>();
}
