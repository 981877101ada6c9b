#pragma once

#include "economy/IPurchaseTracker.h"

namespace definitions {
struct ShopItemModel;
}
namespace economy {
class IFinanceProcessor;
}
namespace shop {
class IShopCatalogue;
struct OfferNews;
}  // namespace shop
namespace world {
class GameWorld;
}

namespace offers {

class NoAdsProposalOfferView;

// In windows that ask for a video, offers to remove the advertisements.
class NoAdsOfferController {
public:
    NoAdsOfferController(world::GameWorld& game, const shop::IShopCatalogue& catalogue,
                         economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
                         shop::OfferNews& news)
        : _game(game), _catalogue(catalogue), _finance(finance), _purchases(purchases), _news(news) {}

    // The view is hidden if the removal isn't for sale, or no longer.
    void ShowAndSetOfferIfAvailable(Lifetime& visit, NoAdsProposalOfferView& view);

private:
    const definitions::ShopItemModel* Find() const;
    Promise<economy::Deal> Sell(Lifetime& visit, NoAdsProposalOfferView& view,
                                const definitions::ShopItemModel& item);

    world::GameWorld& _game;
    const shop::IShopCatalogue& _catalogue;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    shop::OfferNews& _news;
};

}  // namespace offers
