#include "economy/Numbers.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Production.h"

#include <algorithm>

namespace economy {

using namespace world;

namespace {

// What changes the rates of buildings.
void WatchRates(GameWorld& game, Collector& changes) {
    changes.Watch(game.Select<ManagerMultiplierIncome>());
    changes.Watch(game.Select<BoosterMultiplier>(), On::Both);
    changes.Watch(game.Select<BuildingDurationConstEvent>(), On::Both);
    changes.Watch(game.Select<BuildingProductionIncreaseEvent>(), On::Both);
    changes.Watch(game.Select<BuildingDurationMultiplierEvent>(), On::Both);
    changes.Watch(game.Select<Opened>(), On::Both);
}

}  // namespace

// A level earns only as fast as the slowest part of its chain: farms, cart, train.
class SummaryIncomeUpdateSystem final : public ReactiveSystem {
public:
    explicit SummaryIncomeUpdateSystem(GameWorld& game)
        : _game(game),
          _farms(game.Select(All<BusinessBuilding, Opened>().None<Unique>())),
          _barns(game.Select(All<BarnBuilding, Opened>())),
          _trains(game.Select(All<TrainBuilding, Opened>())),
          _wagons(game.Select<Wagon>()) {
        changes.Watch(game.Select(Any<TrainBuilding, BusinessBuilding, BarnBuilding, Wagon>()));
        WatchRates(game, changes);
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }

    void Update() {
        if (_farms.Empty() || _barns.Empty() || _trains.Empty() || _wagons.Empty()) {
            if (_game.Has<SummaryIncome>()) {
                _game.Remove<SummaryIncome>();
            }
            return;
        }
        const Wagon& wagon = _wagons.First().Get<Wagon>();
        const double farms = Sum(_farms, [](Entity farm) { return farm.Get<BusinessBuilding>().income; });
        const double trains = Sum(_trains, [](Entity train) {
            return Quotient(train.Get<TrainBuilding>().production, train.Get<TrainBuilding>().duration);
        });
        const double barns = Sum(_barns, [&wagon](Entity barn) {
            return Quotient(barn.Get<BarnBuilding>().production, wagon.durationLoad + wagon.durationUnload);
        });
        _game.Replace<SummaryIncome>(Finite(std::min({farms, trains, barns})));
    }

    template<class F>
    static double Sum(const Group& buildings, const F& rate) {
        double sum = 0;
        for (const Entity building : buildings) {
            sum += rate(building);
        }
        return sum;
    }

    GameWorld& _game;
    Group& _farms;
    Group& _barns;
    Group& _trains;
    Group& _wagons;
};

class UniqueBuildingSummaryIncomeUpdateSystem final : public ReactiveSystem {
public:
    explicit UniqueBuildingSummaryIncomeUpdateSystem(GameWorld& game)
        : _game(game), _farms(game.Select(All<BusinessBuilding, Opened, Unique>())) {
        changes.Watch(game.Select(All<BusinessBuilding, Unique>()));
        WatchRates(game, changes);
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }

    void Update() {
        double sum = 0;
        for (const Entity farm : _farms) {
            sum += farm.Get<BusinessBuilding>().income;
        }
        if (!_farms.Empty()) {
            _game.Replace<SummaryUniqueIncome>(Finite(sum));
        } else if (_game.Has<SummaryUniqueIncome>()) {
            _game.Remove<SummaryUniqueIncome>();
        }
    }

    GameWorld& _game;
    Group& _farms;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<SummaryIncomeUpdateSystem>() {
    return Class<SummaryIncomeUpdateSystem>("Economy.SummaryIncomeUpdateSystem").Needs<GameWorld>();
}
template<>
Type Describe<UniqueBuildingSummaryIncomeUpdateSystem>() {
    return Class<UniqueBuildingSummaryIncomeUpdateSystem>("Economy.UniqueBuildingSummaryIncomeUpdateSystem")
        .Needs<GameWorld>();
}
