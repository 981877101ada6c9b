#include "definitions/GlobalConstants.h"
#include "economy/INotices.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>

namespace economy {

using namespace world;
using definitions::BuildingResourceType;

// Gives new players the money to begin with. An existing balance is kept, even if it is 0.
class PlayerInitializeSystem final : public System {
public:
    PlayerInitializeSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _game(game), _definitions(definitions) {}

    void Initialise() override {
        const auto& start = _definitions.Get<definitions::PlayerModel>();
        Begin<SoftCurrency>(BigInt(start.soft));
        Begin<HardCurrency>(static_cast<double>(start.hard));
        Begin<PieCurrency>(static_cast<double>(start.pie));
        Begin<ThematicEventPieCurrency>(static_cast<double>(start.eventPie));
        Begin<ThematicEventScore>(BigInt(0));
    }

private:
    template<class Currency, class Value>
    void Begin(Value value) {
        if (!_game.Has<Currency>()) {
            _game.Replace<Currency>(value);
        }
    }

    GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
};

// Whether a new player's tap on an upgrade button buys one level or as many as the coins can pay for.
class UpgradeModeInitializeSystem final : public System {
public:
    UpgradeModeInitializeSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _game(game), _definitions(definitions) {}

    void Initialise() override {
        if (!_game.Has<CurrentUpgradeMode>()) {
            const bool most = _definitions.Get<definitions::GlobalConstants>().alwaysMaxUpgrade;
            _game.Replace<CurrentUpgradeMode>(most ? definitions::UpgradeMode::Max
                                                   : definitions::UpgradeMode::Single);
        }
    }

private:
    GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
};

// Counts the goods that were taken from a building.
class BuildingEarnedProductionUpdateSystem final : public System {
public:
    BuildingEarnedProductionUpdateSystem(Lifetime& life, GameWorld& game)
        : _life(life), _buildings(game.Select(All<BuildingConfig, AccumulatedProduct>().None<Unique>())) {}

    void Initialise() override {
        _buildings.updated.Subscribe(_life, [](const Change& change) {
            const auto* before = change.Before<AccumulatedProduct>();
            const auto* after = change.After<AccumulatedProduct>();
            if (before && after && before->value > after->value) {
                Increase<BuildingEarnedProduction>(change.entity, before->value - after->value);
            }
        });
    }

private:
    Lifetime& _life;
    Group& _buildings;
};

class BuildingUniqueEarnedProdUpdateSystem final : public ReactiveSystem {
public:
    explicit BuildingUniqueEarnedProdUpdateSystem(GameWorld& game) {
        changes.Watch(game.Select<AccumulatedProduct>());
    }

private:
    bool Filter(Entity entity) const override {
        return entity.Has<AccumulatedProduct>() && entity.Has<BuildingConfig>() && entity.Has<Unique>();
    }
    void React(std::span<const Entity> buildings) override {
        for (const Entity building : buildings) {
            building.Replace<BuildingEarnedProduction>(building.Get<AccumulatedProduct>().value);
        }
    }
};

// The first farm for each kind of goods is announced, once for each player.
class NewBuildingNoticeSystem final : public ReactiveSystem {
public:
    NewBuildingNoticeSystem(GameWorld& game, Maybe<INotices> notices) : _game(game), _notices(notices) {
        changes.Watch(game.Select(All<BuildingDefinition, BuildingConfig, Opened>()));
    }

private:
    bool Filter(Entity building) const override {
        const auto* model = building.Try<BuildingDefinition>();
        return model && building.Has<BuildingConfig>() && building.Has<Opened>() &&
               model->model->EnumType() == definitions::BuildingTypeEnum::Business;
    }
    void React(std::span<const Entity> buildings) override {
        for (const Entity building : buildings) {
            const definitions::BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
            const auto* known = _game.Try<BuildingDiscovered>();
            std::vector<BuildingResourceType> values =
                known ? known->values : std::vector<BuildingResourceType>();
            if (std::ranges::count(values, model.resourceType) == 0) {
                values.push_back(model.resourceType);
                _game.Replace<BuildingDiscovered>(std::move(values));
                if (_notices) {
                    _notices->AddToQueue(model);
                }
            }
        }
    }

    GameWorld& _game;
    Maybe<INotices> _notices;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<PlayerInitializeSystem>() {
    return Class<PlayerInitializeSystem>("Economy.PlayerInitializeSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
template<>
Type Describe<UpgradeModeInitializeSystem>() {
    return Class<UpgradeModeInitializeSystem>("Economy.UpgradeModeInitializeSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
template<>
Type Describe<BuildingEarnedProductionUpdateSystem>() {
    return Class<BuildingEarnedProductionUpdateSystem>("Economy.BuildingEarnedProductionUpdateSystem")
        .Needs<Lifetime, GameWorld>();
}
template<>
Type Describe<BuildingUniqueEarnedProdUpdateSystem>() {
    return Class<BuildingUniqueEarnedProdUpdateSystem>("Economy.BuildingUniqueEarnedProdUpdateSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<NewBuildingNoticeSystem>() {
    return Class<NewBuildingNoticeSystem>("Economy.NewBuildingNoticeSystem")
        .Needs<GameWorld, Maybe<INotices>>();
}
