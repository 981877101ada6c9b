#include "economy/CollectionController.h"

#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/EnumName.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "shell/DefinitionsHolder.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <tuple>

using namespace economy;
using namespace world;
using namespace definitions;

namespace {

const CollectionModel& ModelOf(Entity collection) { return *collection.Get<CollectionDefinition>().model; }

std::string AnalyticsNameOf(const CollectionItemModel& card, int amount) {
    switch (card.type) {
        case CollectionItemType::Collection:
            return fmt::format("CollElement{}_{}", NameOf(card.collectionType), amount);
        case CollectionItemType::Activator:
            return "CollActivator_" + std::to_string(amount);
        case CollectionItemType::Result:
            throw std::invalid_argument(fmt::format("'{}' cannot be purchased!", NameOf(card.type)));
    }
    throw std::invalid_argument(fmt::format("Unknown item type: '{}'!", static_cast<int>(card.type)));
}

}  // namespace

CollectionController::CollectionController(Lifetime& scopeLife, GameWorld& game,
                                           const shell::DefinitionsHolder& definitions,
                                           IFinanceProcessor& finance, IPurchaseTracker& purchases)
    : life(scopeLife),
      _definitions(definitions),
      _finance(finance),
      _purchases(purchases),
      _collections(game.Select(All<Collection, CollectionDefinition>())),
      _items(game.Select<CollectionItem>()),
      _finishedTowns(game.Select(All<BonusLvlAttempt, Complete>())) {}

std::vector<Entity> CollectionController::GetSortedCollections(CollectionType type) const {
    using Place = std::tuple<bool, bool, int, int>;
    std::vector<std::pair<Place, Entity>> places;
    for (const Entity collection : _collections) {
        const auto& model = ModelOf(collection);
        if (model.type == type) {
            places.push_back(
                {{!collection.Has<Opened>(), !CanCollect(collection), model.unlockLevelId, model.id},
                 collection});
        }
    }
    std::ranges::sort(places, {}, &std::pair<Place, Entity>::first);
    std::vector<Entity> sorted;
    for (const auto& [place, collection] : places) {
        sorted.push_back(collection);
    }
    return sorted;
}

CollectionStateViewModel CollectionController::GetViewModel(int collectionId) const {
    return GetViewModel(Find(collectionId));
}

CollectionStateViewModel CollectionController::GetViewModel(Entity collection) const {
    const auto& model = ModelOf(collection);
    std::vector<Entity> items;
    for (const auto& price : model.items) {
        items.push_back(GetCollectionItem(price->itemId));
    }
    return {
        .id = model.id,
        .entity = collection,
        .model = &model,
        .items = std::move(items),
        .activator = GetCollectionItem(model.activator->itemId),
        .resultModel = &_definitions.Get<CollectionItemsListModel>().GetResult(model.resultItemId),
        .isUnlocked = collection.Has<Opened>(),
        .canCollectNow = CanCollect(collection),
        .canGetReward = collection.Get<RemainRewards>().value > 0,
        .collectedTotal = collection.Get<CollectedCount>().value,
        .collectedProgress = collection.Get<CollectedProgress>().value,
    };
}

Entity CollectionController::GetCollectionItem(int itemId) const {
    return FindBy(_items, &CollectionItem::id, itemId);
}

// Whether the cards of a collection can be bought. They are locked until its side town is finished.
bool CollectionController::IsForSale(const CollectionModel& collection) const {
    return FindBy(_finishedTowns, &BonusLvlAttempt::levelId, collection.unlockBuyAfterLevel).Alive();
}

// Whether the player has all its cards: then its button is lit and its tab has a red dot.
bool CollectionController::CanCollect(Entity collection) const {
    return collection.Has<CollectionDefinition>() &&
           std::ranges::all_of(ModelOf(collection).AllItems(),
                               [this](const Price& price) { return _finance.IsEnough(price); });
}

Promise<Deal> CollectionController::CollectCollection(int collectionId) {
    const auto items = ModelOf(Find(collectionId)).AllItems();
    return _purchases.Buy({.prices = {items.begin(), items.end()},
                           .reward = std::make_shared<CollectionReward>(1, collectionId)});
}

Promise<Deal> CollectionController::ClaimRewardFromCollection(int collectionId) {
    const Entity collection = Find(collectionId);
    if (collection.Get<RemainRewards>().value <= 0) {
        LogError("No rewards left in collection " + std::to_string(collectionId));
        return Deal::Refused;
    }
    const Reward reward = ModelOf(collection).collectReward;
    const bool hasOwnScreen = dynamic_cast<const ChestReward*>(reward.get());
    return _purchases.Grant(
        {.reward = reward,
         .mark = [collection] { Increase<RemainRewards>(collection, -1); },
         .takeBack = [collection] { Increase<RemainRewards>(collection, 1); },
         .context = collection,
         .options = hasOwnScreen ? RewardViewOptions::DisableNotify : RewardViewOptions::Default});
}

Promise<Deal> CollectionController::TryPurchaseItem(Entity collectionItem, int amount) {
    const auto& card = *collectionItem.Get<CollectionItemDefinition>().model;
    return _purchases.Buy(
        {.prices = {GetMultiplied(card.price, amount)},
         .reward = std::make_shared<CollectionItemReward>(amount, card.id, card.GetCollectionType()),
         .analyticsParamName = AnalyticsNameOf(card, amount)});
}

Promise<> CollectionController::AddItemsForCollection(int collectionId) {
    const auto& cards = _definitions.Get<CollectionItemsListModel>();
    std::vector<Promise<>> gifts;
    for (const auto& needed : ModelOf(Find(collectionId)).AllItems()) {
        gifts.push_back(_finance.Process(std::make_shared<CollectionItemReward>(
            needed->count, needed->itemId, cards.GetItem(needed->itemId).GetCollectionType())));
    }
    return All(gifts);
}

Entity CollectionController::Find(int collectionId) const {
    const Entity collection = FindBy(_collections, &Collection::id, collectionId);
    if (!collection.Alive()) {
        throw std::out_of_range(fmt::format("No collection #{} found!", collectionId));
    }
    return collection;
}

template<>
Type Describe<CollectionController>() {
    return Class<CollectionController>("Economy.CollectionController")
        .Needs<Lifetime, GameWorld, shell::DefinitionsHolder, IFinanceProcessor, IPurchaseTracker>();
}
