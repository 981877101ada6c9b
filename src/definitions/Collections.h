#pragma once

#include "definitions/Buildings.h"
#include "definitions/IReward.h"

#include <optional>

namespace definitions {

enum class CollectionType { Manager, Animal, Device, Farm };
enum class CollectionItemType { Collection = 1, Activator, Result };
enum class CollectionEffectType {
    DecreaseUpgradeManagerPrice = 1,
    PrecycleSpeedIncrease,
    ProductionSpeedIncrease,
    IncreaseProduction,
    TrainSpeedIncrease,
    WagonSpeedIncrease,
    BarnCapacity,
    TrainCapacity,
    WagonCollectionSpeed,
    TrainLoadingSpeed
};
std::span<const EnumName> NamesOf(CollectionType);
std::span<const EnumName> NamesOf(CollectionItemType);
std::span<const EnumName> NamesOf(CollectionEffectType);

std::string GetTerm(CollectionType type);  // of its tab
CollectionType ToCollectionType(ManagerCardType type);
ManagerCardType ToManagerCardType(CollectionType type);  // throws for farms, which have no cards

struct CollectionEffectModel {
    void Visit(Fields& f);

    CollectionEffectType effectType{};  // what its bonus changes
    std::string viewName;
    double baseValue = 0;  // the strength of its bonus
};

// Four cards and an activator, which are spent to assemble it. The more often it has been assembled, the
// stronger its effect on its buildings.
struct CollectionModel {
    void Visit(Fields& f);
    std::vector<std::shared_ptr<const CollectionItemPrice>> AllItems() const;  // the activator comes last

    int id = 0;
    CollectionType type{};
    BuildingResourceType resourceType{};
    std::string nameTerm;
    int unlockLevelId = 0;  // the campaign level that opens it; 0 or less: open from the start
    std::vector<std::shared_ptr<const CollectionItemPrice>> items;
    std::shared_ptr<const CollectionItemPrice> activator;
    int resultItemId = 0;
    int collectCount = 0;  // how often it must be assembled for one reward
    Reward collectReward;  // for assembling it that often
    CollectionEffectModel effect;
    int unlockBuyAfterLevel = 0;  // the bonus level after which its cards are for sale
};

struct CollectionItemModelBase {
    virtual ~CollectionItemModelBase() = default;
    virtual CollectionItemType Type() const = 0;
    void Visit(Fields& f);

    std::optional<CollectionType> GetCollectionType() const;  // activators belong to none

    int id = 0;
    std::string nameTerm;
    std::string iconName;
    CollectionType collectionType{};
};

struct CollectionItemModel final : CollectionItemModelBase {
    CollectionItemType Type() const override { return type; }
    void Visit(Fields& f);

    Price price;  // of a card, in gems
    CollectionItemType type = CollectionItemType::Collection;
};

struct CollectionResultItemModel final : CollectionItemModelBase {
    CollectionItemType Type() const override { return CollectionItemType::Result; }
};

struct CollectionItemsListModel {
    void Visit(Fields& f);

    const CollectionItemModel* TryGetItem(int id) const;  // null when there is none
    const CollectionResultItemModel* TryGetResult(int id) const;
    const CollectionItemModel& GetItem(int id) const;  // these throw
    const CollectionResultItemModel& GetResult(int id) const;
    const CollectionItemModelBase& GetBaseItem(int id) const;  // looks for a card first, then for a result

    std::vector<CollectionItemModel> items;
    std::vector<CollectionResultItemModel> results;
};

}  // namespace definitions
