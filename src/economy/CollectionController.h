#pragma once

#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

#include <vector>

class Group;

namespace definitions {
struct CollectionModel;
struct CollectionResultItemModel;
enum class CollectionType;
}  // namespace definitions
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace economy {

class IFinanceProcessor;
class IPurchaseTracker;
enum class Deal;

// The present state of a collection, for its view.
struct CollectionStateViewModel {
    int id;
    Entity entity;
    const definitions::CollectionModel* model;
    std::vector<Entity> items;  // the cards it needs; an empty entity for an unknown one
    Entity activator;
    const definitions::CollectionResultItemModel* resultModel;
    bool isUnlocked;
    bool canCollectNow;
    bool canGetReward;
    int collectedTotal;
    int collectedProgress;
};

// Assembles collections, hands over what they earn and sells their cards.
class CollectionController {
public:
    CollectionController(Lifetime& life, world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                         IFinanceProcessor& finance, IPurchaseTracker& purchases);

    // Those of a tab: first those that can be assembled now, then other open ones, then locked ones.
    std::vector<Entity> GetSortedCollections(definitions::CollectionType type) const;

    // An unknown collection id throws, here and below.
    CollectionStateViewModel GetViewModel(int collectionId) const;
    CollectionStateViewModel GetViewModel(Entity collection) const;
    Entity GetCollectionItem(int itemId) const;

    bool CanCollect(Entity collection) const;
    bool IsForSale(const definitions::CollectionModel& collection) const;

    // Takes all the cards. If one is missing, it takes none and tells the player which one.
    Promise<Deal> CollectCollection(int collectionId);
    Promise<Deal> ClaimRewardFromCollection(int collectionId);         // refused when there is none
    Promise<Deal> TryPurchaseItem(Entity collectionItem, int amount);  // throws for a result: not for sale

    Promise<> AddItemsForCollection(int collectionId);  // gives all the cards it needs

    Lifetime& life;

private:
    Entity Find(int collectionId) const;

    const shell::DefinitionsHolder& _definitions;
    IFinanceProcessor& _finance;
    IPurchaseTracker& _purchases;
    Group& _collections;
    Group& _items;
    const Group& _finishedTowns;
};

}  // namespace economy
