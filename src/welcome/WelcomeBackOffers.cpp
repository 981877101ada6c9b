#include "welcome/WelcomeBackOffers.h"

#include "definitions/ShopFilters.h"
#include "offers/NoAdsOfferController.h"
#include "offers/NoAdsProposalOfferView.h"
#include "shop/Entries.h"
#include "shop/IShopBaseItemView.h"
#include "shop/IShopCatalogue.h"
#include "shop/IShopItems.h"
#include "shop/PopupOfferGameState.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "welcome/WelcomeBackController.h"
#include "welcome/WelcomeBackView.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

#include <algorithm>

namespace welcome {

WelcomeBackView& WelcomeBackOffers::Window() const {
    return _game.Has<world::IdleTimeOfferPurchased>() ? *_plainView : *_offerView;
}

void WelcomeBackOffers::Show(Lifetime& visit, WelcomeBackView& view) {
    view.OfferView().Root().SetActive(false);
    view.NoAdsProposalOffer().Owner().SetActive(false);
    if (_game.Has<world::IdleTimeOfferPurchased>()) {
        _noAds.ShowAndSetOfferIfAvailable(visit, view.NoAdsProposalOffer());
    } else {
        ShowMoreHours(view);
    }
    view.FitToOffers();
    _game.Select<world::NoAdsPurchased>().added.Subscribe(visit, [&view](const Change&) {
        view.NoAdsProposalOffer().Owner().SetActive(false);
        view.FitToOffers();
    });
}

void WelcomeBackOffers::ShowMoreHours(WelcomeBackView& view) {
    const std::vector<const definitions::ShopItemModel*> items = _catalogue.ShopItems();
    const auto offer = std::ranges::find_if(items, [this](const definitions::ShopItemModel* item) {
        return dynamic_cast<const definitions::OfflineIncomeTimeViewFilter*>(item->viewFilter.get()) &&
               shop::IsVisible(*item, _game);
    });
    if (offer == items.end()) {
        return;
    }
    view.OfferView().Root().SetActive(true);
    _items.SetItem(view.OfferView(), **offer);
    view.OfferView().onClickBuy = [this, item = shop::Shared(**offer)] {
        _claims.WantsMore(item->reward->ViewId());
        _machine->Enter<shop::PopupOfferPauseGameState>(
            {.item = item, .placement = shop::OfferPlacement::WelcomeBack});
    };
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackOffers>() {
    using namespace welcome;
    return Class<WelcomeBackOffers>("Welcome.WelcomeBackOffers")
        .Needs<world::GameWorld, WelcomeBackController, shop::IShopCatalogue, shop::IShopItems,
               offers::NoAdsOfferController, Later<states::PauseOverlayGameStateMachine>,
               shell::ViewContainer<WelcomeBackView>, shell::ViewContainer<WelcomeBackOfferView>>();
}
