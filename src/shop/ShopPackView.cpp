#include "shop/ShopPackView.h"

#include "definitions/Shop.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/WindowView.h"
#include "foundation/FormattingUtils.h"
#include "foundation/TimeFormat.h"
#include "shell/CloseableView.h"
#include "shop/OfferLayoutPreset.h"

using foundation::GetColoredRichText;

namespace shop {

void ShopPackView::Visit(Fields& f) {
    f("closeBtn", _closeBtn)("buyBtn", _buyBtn)("closeBtnContainer", _closeBtnContainer);
    f("priceText", _priceText)("buyBtnTxt", _buyBtnTxt)("fakePriceText", _fakePriceText);
    f("timerText", _timerText)("titleText", _titleText)("descriptionText", _descriptionText);
    f("discountText", _discountText)("discountLabelGo", _discountLabelGo)("bgTintImg", _bgTintImg);
    f("offerBackgroundPresets", _offerBackgroundPresets)("offerLayoutPresets", _offerLayoutPresets);
    f("timeLeftClr", _timeLeftClr)("timerClr", _timerClr)("lastCallClr", _lastCallClr);
    f("lastCallBuyBtn", _lastCallBuyBtn)("lastCallView", _lastCallView);
    f("lastCallCloseableView", _lastCallCloseableView)("lastCallName", _lastCallName);
    f("lastCallPicture", _lastCallPicture);
}

void ShopPackView::Created() {
    _buyBtn->clicked.Subscribe(life, [this] { buyClicked.Raise(); });
    _lastCallBuyBtn->clicked.Subscribe(life, [this] { buyClicked.Raise(); });
    _closeBtn->clicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _lastCallCloseableView->closeClicked.Subscribe(life, [this] { lastChanceClosed.Raise(); });
    _height = Owner().place.size.y;
}

const OfferLayoutPreset* ShopPackView::GetLayoutPreset(std::size_t cards) const {
    return OfferLayoutPreset::Choose(_offerLayoutPresets, cards);
}

void ShopPackView::SetPreset(definitions::OfferPackPresetEnum preset) {
    if (const auto index = static_cast<std::size_t>(preset); index < _offerBackgroundPresets.size()) {
        _bgTintImg->SetPicture(_offerBackgroundPresets[index]);
    }
}

void ShopPackView::SetTitle(std::string_view text) {
    _titleText->SetText(text);
    _lastCallName->SetText(text);
}
void ShopPackView::SetPicture(std::string_view picture) { _lastCallPicture->SetPicture(picture); }

void ShopPackView::SetDescription(std::string_view text) {
    constexpr float room = 52;
    _descriptionText->SetText(text);
    _descriptionText->Owner().SetActive(!text.empty());
    Owner().place.size.y = _height + (text.empty() ? 0 : room);
}

void ShopPackView::SetDiscountLabel(std::string_view percentOff) {
    _discountLabelGo->SetActive(!percentOff.empty());
    _discountText->SetText(Owner().OnStage().looks->texts.Translate("Shop/Pack/Discount", {percentOff}));
}

void ShopPackView::SetPrices(std::string_view price, std::string_view fakePrice) {
    _priceText->SetText(price);
    _buyBtnTxt->SetText(price);
    _fakePriceText->SetText(fakePrice);
}

void ShopPackView::ShowPrice(const Promise<std::string>& label, float fakePriceMultiplier) {
    const bool hasFakePrice = fakePriceMultiplier != 1;
    const std::string loading = Owner().OnStage().looks->texts.Translate("Window/Shop/LoadingPrice");
    SetPrices(loading, hasFakePrice ? loading : "");
    _price.Await(label, [this, hasFakePrice, fakePriceMultiplier](const std::string& price) {
        SetPrices(price, hasFakePrice ? foundation::ProcessFakePrice(price, fakePriceMultiplier) : "");
    });
}

void ShopPackView::SetTimer(int secondsLeft) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    if (secondsLeft > 0) {
        _timerText->SetText(
            GetColoredRichText(texts.Translate("Window/PackOffer/Timer/Title"), _timeLeftClr) + " " +
            GetColoredRichText(foundation::SecondsToLocalizedTime(secondsLeft, texts), _timerClr));
    } else {
        _timerText->SetText(
            GetColoredRichText(texts.Translate("Window/PackOffer/Timer/LastCall/Title"), _lastCallClr));
    }
}

void ShopPackView::SetOneTimeTag() {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _timerText->SetText(GetColoredRichText(texts.Translate("Shop/OneTime/Description"), _timerClr));
}

void ShopPackView::SetBackBtnVisibilityState(bool isVisible) { _closeBtnContainer->SetActive(isVisible); }
void ShopPackView::EnablePurchase(bool isEnabled) {
    _buyBtn->SetInteractable(isEnabled);
    _lastCallBuyBtn->SetInteractable(isEnabled);
}
void ShopPackView::ShowLastCall() { _lastCallView->Show(false); }
void ShopPackView::HideLastCall() { _lastCallView->Hide(false); }

}  // namespace shop

template<>
Type Describe<shop::ShopPackView>() {
    return Class<shop::ShopPackView>("Shop.ShopPackView");
}
