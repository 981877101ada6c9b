#include "definitions/Collections.h"

#include "engine/core/Fields.h"
#include "engine/core/FindIn.h"

#include <fmt/format.h>

#include <stdexcept>

using namespace definitions;

namespace {

constexpr EnumName collectionTypeNames[] = {{"Manager", 0}, {"Animal", 1}, {"Device", 2}, {"Farm", 3}};
constexpr EnumName itemNames[] = {{"Collection", 1}, {"Activator", 2}, {"Result", 3}};
constexpr EnumName effectNames[] = {{"DecreaseUpgradeManagerPrice", 1},
                                    {"PrecycleSpeedIncrease", 2},
                                    {"ProductionSpeedIncrease", 3},
                                    {"IncreaseProduction", 4},
                                    {"TrainSpeedIncrease", 5},
                                    {"WagonSpeedIncrease", 6},
                                    {"BarnCapacity", 7},
                                    {"TrainCapacity", 8},
                                    {"WagonCollectionSpeed", 9},
                                    {"TrainLoadingSpeed", 10}};

template<class T>
const T* Find(const std::vector<T>& cards, int id) {
    return FindIn(cards, id, &CollectionItemModelBase::id);
}

template<class T>
const T& Found(const T* card, const char* kind, int id) {
    if (!card) {
        throw std::out_of_range(fmt::format("Cannot find {} id={}", kind, id));
    }
    return *card;
}

}  // namespace

std::span<const EnumName> definitions::NamesOf(CollectionType) { return collectionTypeNames; }
std::span<const EnumName> definitions::NamesOf(CollectionItemType) { return itemNames; }
std::span<const EnumName> definitions::NamesOf(CollectionEffectType) { return effectNames; }

std::string definitions::GetTerm(CollectionType type) {
    const std::string_view name = NameOf(type);
    Expect(!name.empty(), "a collection has one of the known types");
    return "Status/Collections/Type/" + std::string(name);
}

CollectionType definitions::ToCollectionType(ManagerCardType type) {
    return static_cast<CollectionType>(type);
}

ManagerCardType definitions::ToManagerCardType(CollectionType type) {
    if (type == CollectionType::Farm) {
        throw std::out_of_range("Cannot cast Farm to ManagerCardType");
    }
    return static_cast<ManagerCardType>(type);
}

void CollectionEffectModel::Visit(Fields& f) {
    f("_effectType", effectType)("_viewName", viewName)("_baseValue", baseValue);
}

void CollectionModel::Visit(Fields& f) {
    f("_id", id)("_type", type)("_resourceType", resourceType)("_nameTerm", nameTerm);
    f("_unlockLevelId", unlockLevelId)("_items", items)("_activator", activator);
    f("_resultItemId", resultItemId)("_collectCount", collectCount)("_collectReward", collectReward);
    f("_effect", effect)("_unlockBuyAfterLevel", unlockBuyAfterLevel);
}
std::vector<std::shared_ptr<const CollectionItemPrice>> CollectionModel::AllItems() const {
    auto all = items;
    all.push_back(activator);
    return all;
}

void CollectionItemModelBase::Visit(Fields& f) {
    f("_id", id)("_nameTerm", nameTerm)("_iconName", iconName)("_collectionType", collectionType);
}
std::optional<CollectionType> CollectionItemModelBase::GetCollectionType() const {
    return Type() == CollectionItemType::Activator ? std::nullopt : std::optional(collectionType);
}
void CollectionItemModel::Visit(Fields& f) {
    CollectionItemModelBase::Visit(f);
    f("_price", price)("_type", type);
}

void CollectionItemsListModel::Visit(Fields& f) { f("_items", items)("_results", results); }
const CollectionItemModel* CollectionItemsListModel::TryGetItem(int id) const { return Find(items, id); }
const CollectionResultItemModel* CollectionItemsListModel::TryGetResult(int id) const {
    return Find(results, id);
}
const CollectionItemModel& CollectionItemsListModel::GetItem(int id) const {
    return Found(TryGetItem(id), "CollectionItemModel", id);
}
const CollectionResultItemModel& CollectionItemsListModel::GetResult(int id) const {
    return Found(TryGetResult(id), "CollectionResultItemModel", id);
}
const CollectionItemModelBase& CollectionItemsListModel::GetBaseItem(int id) const {
    const CollectionItemModelBase* card = TryGetItem(id);
    return Found(card ? card : TryGetResult(id), "CollectionItemModelBase", id);
}

template<>
Type Describe<CollectionItemModel>() {
    return Class<CollectionItemModel>("Models.Collections.CollectionItemModel");
}
