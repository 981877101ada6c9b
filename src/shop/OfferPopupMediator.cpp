#include "shop/OfferPopupMediator.h"

#include "definitions/Shop.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/OneAtATime.h"
#include "shell/IAssetProvider.h"
#include "shop/OfferNews.h"
#include "shop/PopupOfferView.h"

using economy::Deal;

namespace shop {

namespace {

OfferNews::Offer NewsOf(const PopupOfferPayload& offer) {
    OfferNews::Offer news = About(*offer.item, offer.placement);
    news.window = OfferNews::Window::Popup;
    return news;
}

}  // namespace

void OfferPopupMediator::Open(Lifetime& visit, const PopupOfferPayload& offer) {
    _shown = offer.item;
    Fill(*_shown);
    _buyButton.Start(visit);
    _view->closeClicked.Subscribe(visit, [this] { finished.Raise(); });
    _view->purchaseClicked.Subscribe(visit, OneAtATime([this, &visit, offer] { return Sell(visit, offer); }));
    _news.shown.Raise(NewsOf(offer));
}

void OfferPopupMediator::Fill(const definitions::ShopItemModel& item) {
    _view->SetTitle(item.titleTerm);
    _view->SetDescription(item.description);
    _view->SetAnnotation(item.annotation);
    _view->ShowPrice(_finance.GetLabel(item.price));
    if (const auto banner = _assets.Load<shell::Sprite>(item.reward->ViewId() + "_banner")) {
        _view->SetBannerImg(banner->picture);
    }
}

Promise<Deal> OfferPopupMediator::Sell(Lifetime& visit, const PopupOfferPayload& offer) {
    const auto tell = [this, item = offer.item, sold = NewsOf(offer)] {
        _news.purchased.Raise(sold);
        if (_shown == item) {  // else the player is looking at another offer by now
            paid.Raise();
        }
    };
    const Promise<Deal> deal = _purchases.Buy({.prices = {offer.item->price},
                                               .reward = offer.item->reward,
                                               .give = tell,
                                               .analyticsParamName = "PopupOffer"});
    deal.Then(visit, [this](Deal ending) {
        if (ending == Deal::Done) {
            finished.Raise();
        }
    });
    return deal;
}

void OfferPopupMediator::Show(bool isGoingBack) { _view->Show(isGoingBack); }
void OfferPopupMediator::Hide() { _view->Hide(); }
void OfferPopupMediator::EnablePurchase(bool isEnabled) { _view->EnablePurchase(isEnabled); }

}  // namespace shop

template<>
Type Describe<shop::OfferPopupMediator>() {
    using namespace shop;
    return Class<OfferPopupMediator>("Shop.OfferPopupMediator")
        .Needs<shell::ViewContainer<PopupOfferView>, shell::IAssetProvider, economy::IFinanceProcessor,
               economy::IPurchaseTracker, OfferNews, Clock, Stage, Touch>();
}
