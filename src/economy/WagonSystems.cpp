#include "economy/Places.h"
#include "economy/WagonRoute.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>

// The cart leaves the barn when the barn is asked for goods, stops at the farms along the road until it is
// full or nothing is left to fetch, and comes back. Its flags tell what it is doing.
namespace economy {

using namespace world;

namespace {

constexpr float usualTrail = 50;     // the assumed length of the road in a town without one
constexpr float usualTrip = 10;      // seconds that the cart drives when the data doesn't say
constexpr float longestMove = 0.3f;  // the most seconds that the cart moves in one frame

}  // namespace

// How far each farm is from the barn by the road.
class CalculateWagonPathSystem final : public System {
public:
    CalculateWagonPathSystem(GameWorld& game, const Places& places) : _game(game), _places(places) {}

    void Initialise() override {
        const float length = _places.RoadLength();
        _game.Replace<LevelTrailDistance>(length > 0 ? length : usualTrail);
        for (const Entity building : _game.Select(All<BuildingNumber, BuildingDefinition>())) {
            building.Replace<WayFromBarn>(_places.WayTo(building.Get<BuildingNumber>().value));
        }
    }

private:
    GameWorld& _game;
    const Places& _places;
};

// Every barn has a cart, which begins in front of it.
class WagonInitializeSystem final : public System {
public:
    WagonInitializeSystem(GameWorld& game, const Places& places)
        : _game(game),
          _places(places),
          _barns(game.Select(All<BarnBuilding, BuildingNumber>())),
          _wagons(game.Select<Wagon>()) {}

    void Execute() override {
        if (_wagons.Size() == _barns.Size()) {
            return;
        }
        for (const Entity barn : _barns) {
            const int number = barn.Get<BuildingNumber>().value;
            if (!GetWagonOf(_game, number).Alive()) {
                Create(number, _places.StopOf(number));
            }
        }
    }

private:
    void Create(int barn, std::optional<Vec2i> cell) {
        const Entity wagon = _game.Create();
        wagon.Add<WagonAttachedBuilding>(barn);
        if (cell) {
            wagon.Add<WagonGridPosition>(*cell);
            wagon.Add<WorldPosition>(_places.PlaceOf(*cell));
            wagon.Set<WagonReachedTarget>(true);
        }
        wagon.Add<Wagon>(1.f, 3.f, 3.f, BigInt());
    }

    GameWorld& _game;
    const Places& _places;
    Group& _barns;
    Group& _wagons;
};

// Tells the cart how fast it is and how much it carries. The data and the level of its barn decide that.
class WagonUpdateParametersSystem final : public ReactiveSystem {
public:
    explicit WagonUpdateParametersSystem(GameWorld& game)
        : _game(game), _barns(game.Select(All<WagonProductionConfig, BuildingNumber>())) {
        changes.Watch(_barns);
        changes.Watch(game.Select<WagonAttachedBuilding>());
        changes.Watch(game.Select<LevelTrailDistance>());
    }

private:
    void React(std::span<const Entity>) override {
        const float trail = ValueOf<LevelTrailDistance>(_game, usualTrail);
        for (const Entity barn : _barns) {
            const Entity wagon = GetWagonOf(_game, barn.Get<BuildingNumber>().value);
            const WagonProductionConfig& config = barn.Get<WagonProductionConfig>();
            if (wagon.Alive()) {
                const float trip = config.tripDuration > 0 ? config.tripDuration : usualTrip;
                wagon.Replace<Wagon>(trail / trip, config.durationLoad, config.durationUnload,
                                     config.resourcesLimit);
            }
        }
    }

    GameWorld& _game;
    Group& _barns;
};

// The cart leaves as soon as its barn has begun a trip.
class WagonStartSystem final : public ReactiveSystem {
public:
    // Watches only the beginning of a trip: an upgrade of the barn must not send the cart past the farm it is
    // on its way to.
    explicit WagonStartSystem(GameWorld& game) : _game(game) {
        changes.Watch(game.Select<ProductionInProgress>());
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<ProductionInProgress>() && building.Has<BuildingNumber>();
    }
    void React(std::span<const Entity> buildings) override {
        for (const Entity building : buildings) {
            const Entity wagon = GetWagonOf(_game, building.Get<BuildingNumber>().value);
            if (wagon.Alive()) {
                wagon.Set<WagonRequireNextBuilding>(true);
            }
        }
    }

    GameWorld& _game;
};

// The donkey pulls the cart on, from cell to cell of the road.
class WagonMovePositionSystem final : public System {
public:
    explicit WagonMovePositionSystem(GameWorld& game)
        : _game(game), _moving(game.Select(All<Wagon, WorldTarget, TargetGridPosition, WorldPosition>())) {}

    void Execute() override {
        const float time = std::clamp(_game.Get<Tick>().deltaTime, 0.f, longestMove);
        for (const Entity wagon : _moving) {
            const float step = wagon.Get<Wagon>().speed * time;
            const Vec2 position = wagon.Get<WorldPosition>().value;
            const Vec2 way = wagon.Get<WorldTarget>().value - position;
            const float length = way.Length();
            if (length < step || length == 0) {
                const Vec2i cell = wagon.Get<TargetGridPosition>().value;
                wagon.Remove<WorldTarget>();
                wagon.Remove<TargetGridPosition>();
                wagon.Replace<WagonGridPosition>(cell);
                wagon.Set<EndMoving>(true);
            }
            if (length > 0) {
                wagon.Replace<WorldPosition>(position + way * (step / length));
            }
        }
    }

private:
    GameWorld& _game;
    Group& _moving;
};

// Runs in the same pass in which the cart reaches a cell: waiting at each would slow it on slow devices.
class WagonChooseGridCellSystem final : public System {
public:
    WagonChooseGridCellSystem(GameWorld& game, const Places& places)
        : _places(places),
          _waiting(
              game.Select(All<Wagon, WagonGridPosition, TargetBuildingGrid>().None<TargetGridPosition>())) {}

    void Execute() override {
        for (const Entity wagon : _waiting) {
            const Vec2i cell = wagon.Get<WagonGridPosition>().value;
            const Vec2i target = wagon.Get<TargetBuildingGrid>().cell;
            if (cell == target) {
                continue;
            }
            if (const std::optional<Vec2i> next = _places.NextCell(cell, target)) {
                wagon.Set<EndMoving>(false);
                wagon.Add<TargetGridPosition>(*next);
                wagon.Replace<WorldTarget>(_places.PlaceOf(*next));
            } else {
                LogOnce(LogLevel::Error, "Dont exist valid next wagon position");
            }
        }
    }

private:
    const Places& _places;
    Group& _waiting;
};

// Where on the road the cart stops for a building.
class WagonBuildingTargetUpdateSystem final : public ReactiveSystem {
public:
    WagonBuildingTargetUpdateSystem(GameWorld& game, const Places& places) : _places(places) {
        changes.Watch(game.Select<TargetBuildingNumber>());
    }

private:
    bool Filter(Entity wagon) const override { return wagon.Has<TargetBuildingNumber>(); }
    void React(std::span<const Entity> wagons) override {
        for (const Entity wagon : wagons) {
            if (const auto cell = _places.StopOf(wagon.Get<TargetBuildingNumber>().buildingNumber)) {
                wagon.Replace<TargetBuildingGrid>(*cell);
            }
        }
    }

    const Places& _places;
};

// Runs directly after the system above, so that a stop on the cart's own cell counts as reached only if it is
// the new stop.
class WagonReachTargetSystem final : public System {
public:
    explicit WagonReachTargetSystem(GameWorld& game)
        : _driving(
              game.Select(All<Wagon, WagonGridPosition, TargetBuildingGrid>()
                              .None<WagonReachedTarget, TargetGridPosition, WagonRequireNextBuilding>())) {}

    void Execute() override {
        for (const Entity wagon : _driving) {
            if (wagon.Get<WagonGridPosition>().value == wagon.Get<TargetBuildingGrid>().cell) {
                wagon.Set<WagonReachedTarget>(true);
            } else {
                wagon.Set<EndMoving>(false);
            }
        }
    }

private:
    Group& _driving;
};

// A cart without a road is at its next stop at once.
class WagonTrainReachTargetSystem final : public ReactiveSystem {
public:
    explicit WagonTrainReachTargetSystem(GameWorld& game) {
        changes.Watch(game.Select(All<Wagon, TargetBuildingNumber>().None<WagonGridPosition>()));
    }

private:
    bool Filter(Entity wagon) const override { return wagon.Has<TargetBuildingNumber>(); }
    void React(std::span<const Entity> wagons) override {
        for (const Entity wagon : wagons) {
            wagon.Set<WagonReachedTarget>(true);
        }
    }
};

// Where the cart goes next: home when it is full or no farm further on has goods. How long it stands before
// that is up to WagonLoadingSystems.cpp.
class WagonRequireNextBuildingSystem final : public System {
public:
    WagonRequireNextBuildingSystem(GameWorld& game, const Places& places)
        : _game(game),
          _places(places),
          _asking(game.Select(All<Wagon, WagonRequireNextBuilding, WagonAttachedBuilding>())) {}

    void Execute() override {
        for (const Entity wagon : _asking) {
            const int home = wagon.Get<WagonAttachedBuilding>().buildingNumber;
            const auto* target = wagon.Try<TargetBuildingNumber>();
            const int at = target ? target->buildingNumber : home;
            const Entity next = NextStop(at, wagon.Has<WagonGridPosition>());
            if (IsFull(wagon) || !next.Alive() || !AvailableGoToNextBuilding(_game, next)) {
                wagon.Replace<WagonMaxReachedBuilding>(at);
                wagon.Replace<TargetBuildingNumber>(home);
            } else {
                wagon.Replace<TargetBuildingNumber>(next.Get<BuildingNumber>().value);
            }
            wagon.Set<EndMoving>(false);
            wagon.Set<WagonRequireNextBuilding>(false);
            wagon.Set<Complete>(false);
            wagon.Set<WagonReachedTarget>(false);
        }
    }

private:
    // Nearly full is enough: the cart doesn't drive on for the little that rounding or a frame has left out.
    static bool IsFull(Entity wagon) {
        return StockOf(wagon) * 100 >= wagon.Get<Wagon>().resourcesLimit * 98;
    }
    Entity NextStop(int number, bool onRoad) const {  // on a road, buildings without a stop are passed by
        Entity next;
        do {
            next = GetBuildingEntity(_game, ++number);
        } while (onRoad && next.Alive() && !_places.StopOf(number));
        return next;
    }

    GameWorld& _game;
    const Places& _places;
    Group& _asking;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<CalculateWagonPathSystem>() {
    return Class<CalculateWagonPathSystem>("Economy.CalculateWagonPathSystem").Needs<GameWorld, Places>();
}
template<>
Type Describe<WagonInitializeSystem>() {
    return Class<WagonInitializeSystem>("Economy.WagonInitializeSystem").Needs<GameWorld, Places>();
}
template<>
Type Describe<WagonUpdateParametersSystem>() {
    return Class<WagonUpdateParametersSystem>("Economy.WagonUpdateParametersSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonStartSystem>() {
    return Class<WagonStartSystem>("Economy.WagonStartSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonMovePositionSystem>() {
    return Class<WagonMovePositionSystem>("Economy.WagonMovePositionSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonChooseGridCellSystem>() {
    return Class<WagonChooseGridCellSystem>("Economy.WagonChooseGridCellSystem").Needs<GameWorld, Places>();
}
template<>
Type Describe<WagonBuildingTargetUpdateSystem>() {
    return Class<WagonBuildingTargetUpdateSystem>("Economy.WagonBuildingTargetUpdateSystem")
        .Needs<GameWorld, Places>();
}
template<>
Type Describe<WagonReachTargetSystem>() {
    return Class<WagonReachTargetSystem>("Economy.WagonReachTargetSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonTrainReachTargetSystem>() {
    return Class<WagonTrainReachTargetSystem>("Economy.WagonTrainReachTargetSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonRequireNextBuildingSystem>() {
    return Class<WagonRequireNextBuildingSystem>("Economy.WagonRequireNextBuildingSystem")
        .Needs<GameWorld, Places>();
}
