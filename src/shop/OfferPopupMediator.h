#pragma once

#include "economy/IPurchaseTracker.h"
#include "shell/PriceDelay.h"
#include "shell/ViewContainer.h"
#include "shop/OfferPayloads.h"

namespace economy {
class IFinanceProcessor;
}

namespace shell {
class IAssetProvider;
}

namespace shop {

class PopupOfferView;
struct OfferNews;

// Offers one thing in a window of its own, and sells it.
class OfferPopupMediator {
public:
    OfferPopupMediator(shell::ViewContainer<PopupOfferView> view, shell::IAssetProvider& assets,
                       economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
                       OfferNews& news, Clock& clock, Stage& stage, const Touch& touch)
        : _view(view),
          _assets(assets),
          _finance(finance),
          _purchases(purchases),
          _news(news),
          _buyButton(clock, stage, touch, [this](bool enabled) { EnablePurchase(enabled); }) {}

    void Open(Lifetime& visit, const PopupOfferPayload& offer);
    void Show(bool isGoingBack);
    void Hide();

    Signal<> paid;      // the player is about to see what they got
    Signal<> finished;  // they have seen it, or don't want it

private:
    void EnablePurchase(bool isEnabled);
    void Fill(const definitions::ShopItemModel& item);
    Promise<economy::Deal> Sell(Lifetime& visit, const PopupOfferPayload& offer);

    shell::ViewContainer<PopupOfferView> _view;
    shell::IAssetProvider& _assets;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    OfferNews& _news;
    shell::PriceDelay _buyButton;

    std::shared_ptr<const definitions::ShopItemModel> _shown;
};

}  // namespace shop
