#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"

class Localisation;

namespace chests {
class RewardItemViewFactory;
}  // namespace chests

namespace definitions {
struct CollectionItemModel;
struct CollectionItemModelBase;
struct CollectionModel;
}  // namespace definitions

namespace economy {
class CollectionController;
class IFinanceProcessor;
class LevelsService;
enum class Deal;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace shell {
class DefinitionsHolder;
}

namespace collections {

class CollectionItemShopView;

// Shows a card of a collection and sells it. A result can only be looked at.
class CollectionItemShopMediator {
public:
    CollectionItemShopMediator(Lifetime& scopeLife, economy::IFinanceProcessor& finance,
                               shell::ViewContainer<CollectionItemShopView> view,
                               economy::CollectionController& collections,
                               const economy::LevelsService& levels,
                               const shell::DefinitionsHolder& definitions,
                               chests::RewardItemViewFactory& cards, foundation::ObjectPool& pool,
                               const Localisation& texts)
        : life(scopeLife),
          _finance(finance),
          _view(view),
          _collections(collections),
          _levels(levels),
          _definitions(definitions),
          _cards(cards),
          _pool(pool),
          _texts(texts) {}

    // Calls onBuy when the player has bought and seen the cards.
    void Open(Entity collection, const definitions::CollectionItemModelBase& card, int purchaseCount,
              Callback<void()> onBuy);
    void Dispose();

    Lifetime& life;

private:
    void ShowResult(const definitions::CollectionModel& collection);
    void ShowForSale(const definitions::CollectionModel& collection);
    void ShowPrice(const definitions::CollectionItemModel& card, int purchaseCount);
    Promise<economy::Deal> Buy(Entity card, int purchaseCount);

    economy::IFinanceProcessor& _finance;
    shell::ViewContainer<CollectionItemShopView> _view;
    economy::CollectionController& _collections;
    const economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
    chests::RewardItemViewFactory& _cards;
    foundation::ObjectPool& _pool;
    const Localisation& _texts;
    Phase _open;
    Callback<void()> _onBuy;
};

}  // namespace collections
