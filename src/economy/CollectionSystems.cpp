#include "economy/BuildingParamController.h"
#include "economy/CollectionStrength.h"
#include "economy/ICampaign.h"
#include "economy/INotices.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/entity/System.h"
#include "shell/DefinitionsHolder.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

#include <algorithm>
#include <map>

namespace economy {

using namespace world;
using definitions::CollectionEffectType;
using definitions::CollectionModel;
using definitions::LevelModel;

// Creates what is missing from the player's save, and opens the collections of the cities reached so far.
class CollectionsInitializeSystem final : public System {
public:
    CollectionsInitializeSystem(GameWorld& game, const shell::DefinitionsHolder& definitions,
                                const ICampaign& campaign)
        : _game(game), _definitions(definitions), _campaign(campaign) {}

    void Initialise() override {
        Make<CollectionItem, CollectionItemDefinition>(
            _definitions.Get<definitions::CollectionItemsListModel>().items);
        const auto& models = _definitions.All<CollectionModel>();
        for (const Entity collection : Make<Collection, CollectionDefinition>(models)) {
            AddMissing<CollectedProgress>(collection);
            AddMissing<RemainRewards>(collection);
            if (IsUnlocked(*collection.Get<CollectionDefinition>().model) && !collection.Has<Opened>()) {
                collection.Set<Opened>(true);
                collection.Set<New>(true);
            }
        }
    }

private:
    // A collection stays locked until the player has come to its town.
    bool IsUnlocked(const CollectionModel& model) const {
        const auto index = static_cast<std::size_t>(_campaign.CampaignLevelIndex());
        return model.unlockLevelId <= 0 || _campaign.CampaignLevels()[index]->id >= model.unlockLevelId;
    }

    // Returns the entity of each model.
    template<class Id, class Model, class M>
    std::vector<Entity> Make(const std::vector<M>& models) {
        std::map<int, Entity> known;
        for (const Entity entity : _game.Select<Id>()) {
            known.emplace(entity.Get<Id>().id, entity);
        }
        std::vector<Entity> made;
        for (const M& model : models) {
            const auto found = known.find(model.id);
            const Entity entity = found == known.end() ? _game.Create() : found->second;
            entity.Replace<Id>(model.id);
            entity.Replace<Model>(&model);
            AddMissing<CollectedCount>(entity);
            made.push_back(entity);
        }
        return made;
    }

    template<class T>
    static void AddMissing(Entity entity) {
        if (!entity.Has<T>()) {
            entity.Add<T>(0);
        }
    }

    GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const ICampaign& _campaign;
};

template<class T>
void Write(Entity building, float factor) {
    building.Replace<T>(factor);
}

// Gives the bonus of a complete collection, such as more income or a faster train, to its buildings.
class CollectionCompleteSystem final : public ReactiveSystem {
public:
    explicit CollectionCompleteSystem(GameWorld& game)
        : _game(game),
          _collections(game.Select(All<CollectedCount, CollectionDefinition>())),
          _buildings(game.Select(All<BuildingConfig, BuildingDefinition>())) {
        changes.Watch(_collections);
    }

    void Initialise() override {
        for (const Entity collection : _collections) {
            Apply(collection);
        }
    }

private:
    bool Filter(Entity entity) const override { return entity.Has<CollectionDefinition>(); }
    void React(std::span<const Entity> collections) override {
        for (const Entity collection : collections) {
            Apply(collection);
        }
    }

    void Apply(Entity collection) {
        const CollectionModel& model = *collection.Get<CollectionDefinition>().model;
        const int count = collection.Get<CollectedCount>().value;
        const auto effect = std::ranges::find(effects, model.effect.effectType, &Effect::type);
        if (effect == std::end(effects)) {
            LogOnce(LogLevel::Error, "Collection " + std::to_string(model.id) + " has no known effect");
        } else if (count > 0) {
            WriteOnBuildings(*effect, model.resourceType, GetCollectionEffect(model, count));
        }
    }

    struct Effect {
        CollectionEffectType type;
        void (*write)(Entity building, float factor);
    };
    static constexpr Effect effects[] = {
        {CollectionEffectType::DecreaseUpgradeManagerPrice, Write<BuildingCollectionPriceDiscount>},
        {CollectionEffectType::PrecycleSpeedIncrease, Write<ProdPrecycleSpeedUp>},
        {CollectionEffectType::ProductionSpeedIncrease, Write<ProductionCycleSpeedUp>},
        {CollectionEffectType::IncreaseProduction, Write<BuildingCollectionIncreaseProduction>},
        {CollectionEffectType::TrainSpeedIncrease, Write<TrainSpeedIncrease>},
        {CollectionEffectType::WagonSpeedIncrease, Write<WagonSpeedIncrease>},
        {CollectionEffectType::BarnCapacity, Write<BarnCapacityIncrease>},
        {CollectionEffectType::TrainCapacity, Write<TrainCapacityIncrease>},
        {CollectionEffectType::WagonCollectionSpeed, Write<WagonLoadingSpeedIncrease>},
        {CollectionEffectType::TrainLoadingSpeed, Write<TrainLoadingSpeedIncrease>},
    };

    void WriteOnBuildings(const Effect& effect, definitions::BuildingResourceType goods, float factor) {
        for (const Entity building : _buildings) {
            if (building.Get<BuildingDefinition>().model->resourceType == goods) {
                effect.write(building, factor);
            }
        }
        if (effect.type == CollectionEffectType::DecreaseUpgradeManagerPrice) {
            _game.Set<BuildingUpgradePriceRequiredUpgrade>(true);
        }
    }

    GameWorld& _game;
    Group& _collections;
    Group& _buildings;
};

// A complete collection makes buildings faster at once.
class CollectionBuildingEffectsSystem final : public ReactiveSystem {
public:
    CollectionBuildingEffectsSystem(GameWorld& game, BuildingParamController& params) : _params(params) {
        changes.Watch(game.Select<ProdPrecycleSpeedUp>());
        changes.Watch(game.Select<ProductionCycleSpeedUp>());
        changes.Watch(game.Select<WagonLoadingSpeedIncrease>());
        changes.Watch(game.Select<TrainLoadingSpeedIncrease>());
        changes.Watch(game.Select<TrainSpeedIncrease>());
        changes.Watch(game.Select<WagonSpeedIncrease>());
    }

private:
    void React(std::span<const Entity>) override { _params.UpdateAllParameters(); }

    BuildingParamController& _params;
};

// A collection earns a reward each time it has been assembled often enough.
class CollectionProgressRewardSystem final : public ReactiveSystem {
public:
    explicit CollectionProgressRewardSystem(GameWorld& game) {
        changes.Watch(game.Select(All<CollectedProgress, CollectionDefinition>()));
    }

private:
    bool Filter(Entity entity) const override { return entity.Has<CollectionDefinition>(); }
    void React(std::span<const Entity> collections) override {
        for (const Entity collection : collections) {
            const int progress = collection.Get<CollectedProgress>().value;
            const int needed = collection.Get<CollectionDefinition>().model->collectCount;
            if (needed > 0 && progress >= needed) {
                collection.Replace<CollectedProgress>(progress % needed);
                Increase<RemainRewards>(collection, progress / needed);
            }
        }
    }
};

// Collections stay locked until the city after the one that opens the first collection.
class CollectionsUnlockStateSystem final : public System {
public:
    CollectionsUnlockStateSystem(GameWorld& game, const shell::DefinitionsHolder& definitions,
                                 const ICampaign& campaign)
        : _game(game), _definitions(definitions), _campaign(campaign) {}

    void Initialise() override {
        const int index = UnlockIndex();
        _game.Replace<CollectionsUnlockLevelIndex>(index);
        _game.Set<CollectionsUnlocked>(_campaign.CampaignLevelIndex() >= index);
    }

private:
    int UnlockIndex() const {
        const auto& collections = _definitions.All<CollectionModel>();
        if (collections.empty()) {
            return neverUnlocked;
        }
        int first = std::numeric_limits<int>::max();
        for (const CollectionModel& collection : collections) {
            first = collection.unlockLevelId > 0 ? std::min(first, collection.unlockLevelId) : first;
        }
        const auto& levels = _campaign.CampaignLevels();
        const auto level = std::ranges::find(levels, first, &LevelModel::id);
        return level == levels.end() ? 0 : static_cast<int>(level - levels.begin()) + 1;
    }

    GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const ICampaign& _campaign;
};

// Tells the player, once, that collections are now available.
class CollectionsAvailableNotifySystem final : public ReactiveSystem {
public:
    CollectionsAvailableNotifySystem(GameWorld& game, INotices& notices, const Localisation& texts)
        : _game(game), _notices(notices), _texts(texts) {
        changes.Watch(game.Select<CollectionsUnlocked>());
    }

    void Initialise() override { Check(); }

private:
    void React(std::span<const Entity>) override { Check(); }

    void Check() {
        if (!_game.Has<CollectionsUnlocked>() ||
            GetNotifyState<CollectionsNotifyState>(_game) != NotifyShowState::None) {
            return;
        }
        _game.Replace<CollectionsNotifyState>(NotifyShowState::Planned);
        _notices.AddToQueue(CustomNoticeModel{
            "iconCollectionNotify",
            _texts.Translate(CustomNoticeModel::defaultTitle),
            _texts.Translate("Notice/CollectionsOpened"),
            "",
            [this] { _game.Replace<CollectionsNotifyState>(NotifyShowState::Shown); },
        });
    }

    GameWorld& _game;
    INotices& _notices;
    const Localisation& _texts;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<CollectionsInitializeSystem>() {
    return Class<CollectionsInitializeSystem>("Economy.CollectionsInitializeSystem")
        .Needs<GameWorld, shell::DefinitionsHolder, ICampaign>();
}
template<>
Type Describe<CollectionCompleteSystem>() {
    return Class<CollectionCompleteSystem>("Economy.CollectionCompleteSystem").Needs<GameWorld>();
}
template<>
Type Describe<CollectionBuildingEffectsSystem>() {
    return Class<CollectionBuildingEffectsSystem>("Economy.CollectionBuildingEffectsSystem")
        .Needs<GameWorld, BuildingParamController>();
}
template<>
Type Describe<CollectionProgressRewardSystem>() {
    return Class<CollectionProgressRewardSystem>("Economy.CollectionProgressRewardSystem").Needs<GameWorld>();
}
template<>
Type Describe<CollectionsUnlockStateSystem>() {
    return Class<CollectionsUnlockStateSystem>("Economy.CollectionsUnlockStateSystem")
        .Needs<GameWorld, shell::DefinitionsHolder, ICampaign>();
}
template<>
Type Describe<CollectionsAvailableNotifySystem>() {
    return Class<CollectionsAvailableNotifySystem>("Economy.CollectionsAvailableNotifySystem")
        .Needs<GameWorld, INotices, Localisation>();
}
