#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Needs.h"
#include "engine/core/Signal.h"
#include "shell/ViewContainer.h"

class Localisation;

namespace definitions {
struct ManagersCardReward;
}

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace managers {
class IManagerCards;
}

namespace world {
class GameWorld;
}

namespace notices {

class NoticeDontEnoughCards;

// Sells the cards that a manager lacks for the next level, for gems.
class MissingCards {
public:
    MissingCards(Lifetime& scopeLife, world::GameWorld& game, economy::IFinanceProcessor& finance,
                 economy::IPurchaseTracker& purchases, const Localisation& texts,
                 foundation::ObjectPool& pool, shell::ViewContainer<NoticeDontEnoughCards> window,
                 Maybe<managers::IManagerCards> cardViews)
        : life(scopeLife),
          _game(game),
          _finance(finance),
          _purchases(purchases),
          _texts(texts),
          _pool(pool),
          _window(window),
          _cardViews(cardViews) {}

    Promise<> Offer(const definitions::ManagersCardPrice& price);  // done when the window has gone

    Signal<definitions::Price, definitions::ManagersCardReward> bought;  // for statistics

    Lifetime& life;

private:
    Promise<> Buy(definitions::Price price, definitions::ManagersCardReward cards);

    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    const Localisation& _texts;
    foundation::ObjectPool& _pool;
    shell::ViewContainer<NoticeDontEnoughCards> _window;
    Maybe<managers::IManagerCards> _cardViews;
};

}  // namespace notices
