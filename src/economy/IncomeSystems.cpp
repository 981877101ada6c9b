#include "economy/ChainRates.h"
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

namespace economy {

using namespace world;

namespace {

// Watches what changes the rates of buildings.
void WatchRates(GameWorld& game, Collector& changes) {
    changes.Watch(game.Select<ManagerMultiplierIncome>());
    changes.Watch(game.Select<BoosterMultiplier>(), On::Both);
    changes.Watch(game.Select<BuildingDurationConstEvent>(), On::Both);
    changes.Watch(game.Select<BuildingProductionIncreaseEvent>(), On::Both);
    changes.Watch(game.Select<BuildingDurationMultiplierEvent>(), On::Both);
    changes.Watch(game.Select<Opened>(), On::Both);
}

}  // namespace

// A level earns only as fast as the slowest part of its chain.
class SummaryIncomeUpdateSystem final : public ReactiveSystem {
public:
    explicit SummaryIncomeUpdateSystem(GameWorld& game) : _game(game) {
        changes.Watch(game.Select(Any<TrainBuilding, BusinessBuilding, BarnBuilding, Wagon>()));
        WatchRates(game, changes);
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }

    void Update() {
        const double income = RatesOf(_game).Slowest();
        if (income > 0) {
            _game.Replace<SummaryIncome>(Finite(income));
        } else if (_game.Has<SummaryIncome>()) {
            _game.Remove<SummaryIncome>();
        }
    }

    GameWorld& _game;
};

// Farms that the cart passes by earn outside the chain.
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
            sum += FarmRate(farm);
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
