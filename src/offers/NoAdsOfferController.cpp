#include "offers/NoAdsOfferController.h"

#include "definitions/ShopFilters.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/Needs.h"
#include "engine/core/OneAtATime.h"
#include "offers/NoAdsProposalOfferView.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "shop/OfferNews.h"
#include "world/EcsWorlds.h"

#include <algorithm>

namespace offers {

using definitions::ShopItemModel;
using economy::Deal;

const ShopItemModel* NoAdsOfferController::Find() const {
    const std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
    const auto found = std::ranges::find_if(items, [this](const ShopItemModel* item) {
        return dynamic_cast<const definitions::NoAdsViewFilter*>(item->viewFilter.get()) &&
               shop::IsVisible(*item, _game);
    });
    return found == items.end() ? nullptr : *found;
}

void NoAdsOfferController::ShowAndSetOfferIfAvailable(Lifetime& visit, NoAdsProposalOfferView& view) {
    const ShopItemModel* item = Find();
    view.Owner().SetActive(item);
    if (item) {
        view.ShowPrice(_finance.GetLabel(item->price));
        view.clickPurchase.Subscribe(
            visit, OneAtATime([this, &visit, &view, item] { return Sell(visit, view, *item); }));
    }
}

Promise<Deal> NoAdsOfferController::Sell(Lifetime& visit, NoAdsProposalOfferView& view,
                                         const ShopItemModel& item) {
    shop::OfferNews::Offer sold = About(item, shop::OfferPlacement::MainScreen);
    sold.offerId = "NoAds";
    sold.window = shop::OfferNews::Window::Strip;
    const Promise<Deal> deal = _purchases.Buy({.prices = {item.price},
                                               .reward = item.reward,
                                               .give = [this, sold] { _news.purchased.Raise(sold); },
                                               .analyticsParamName = "NoAds"});
    deal.Then(visit, [this, &view](Deal) { view.Owner().SetActive(Find()); });
    return deal;
}

}  // namespace offers

template<>
Type Describe<offers::NoAdsOfferController>() {
    return Class<offers::NoAdsOfferController>("Offers.NoAdsOfferController")
        .Needs<world::GameWorld, shop::IShopCatalogue, economy::IFinanceProcessor, economy::IPurchaseTracker,
               shop::OfferNews>();
}
