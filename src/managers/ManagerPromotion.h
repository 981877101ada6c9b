#pragma once

#include "definitions/Prices.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

#include <optional>
#include <utility>

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
struct FinanceNews;
enum class Deal;
}  // namespace economy

namespace offers {
class IManagerOffers;
}

namespace world {
class GameWorld;
}

namespace managers {

// Brings a manager to the next level, for cards and a price that are taken together.
class ManagerPromotion {
public:
    ManagerPromotion(world::GameWorld& game, economy::IFinanceProcessor& finance,
                     economy::IPurchaseTracker& purchases, economy::FinanceNews& news,
                     offers::IManagerOffers& offers)
        : _game(game), _finance(finance), _purchases(purchases), _news(news), _offers(offers) {}

    void Begin() { _missing.reset(); }
    bool IsAffordable(Entity manager) const;
    Promise<economy::Deal> Buy(Entity manager);  // when cards are missing, the player is told only that
    bool IsRaising() const { return _isRaising; }

    // The missing cards. Only players who leave without them are offered some for real money.
    std::optional<definitions::ManagersCardPrice> TakeMissing() {
        return std::exchange(_missing, std::nullopt);
    }
    void OfferCards(const definitions::ManagersCardPrice& missing);

private:
    void RaiseLevel(Entity manager, const definitions::Price& price);

    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    economy::FinanceNews& _news;
    offers::IManagerOffers& _offers;
    bool _isRaising = false;
    std::optional<definitions::ManagersCardPrice> _missing;  // as the player was told
};

}  // namespace managers
