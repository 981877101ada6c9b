#pragma once

#include "engine/core/Color.h"
#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>
#include <vector>

class Button;
class Graphic;
class Label;
class WindowView;

namespace definitions {
enum class OfferPackPresetEnum;
}

namespace shell {
class CloseableView;
}

namespace shop {

class OfferLayoutPreset;

// One pack: what is in it, what it costs and how long it is on offer. Closing it after that time brings up a
// last call.
class ShopPackView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> buyClicked;
    Signal<> closeClicked;
    Signal<> lastChanceClosed;

    const OfferLayoutPreset* GetLayoutPreset(std::size_t cards) const;
    void SetPreset(definitions::OfferPackPresetEnum preset);  // the background colour

    void SetTitle(std::string_view text);
    void SetPicture(std::string_view picture);   // beside the title in the last call
    void SetDescription(std::string_view text);  // the window is shorter without one
    void SetDiscountLabel(std::string_view percentOff);
    void ShowPrice(const Promise<std::string>& label, float fakePriceMultiplier);

    void SetTimer(int secondsLeft);  // at 0 it says that this is the last call
    void SetOneTimeTag();

    void SetBackBtnVisibilityState(bool isVisible);
    void EnablePurchase(bool isEnabled);
    void ShowLastCall();
    void HideLastCall();

private:
    void Created() override;
    void SetPrices(std::string_view price, std::string_view fakePrice);

    Ref<Button> _closeBtn;
    Ref<Button> _buyBtn;
    Ref<Object> _closeBtnContainer;
    Ref<Label> _priceText;
    Ref<Label> _buyBtnTxt;  // of the last call
    Ref<Label> _fakePriceText;
    Ref<Label> _timerText;
    Ref<Label> _titleText;
    Ref<Label> _descriptionText;
    Ref<Label> _discountText;
    Ref<Object> _discountLabelGo;
    Ref<Graphic> _bgTintImg;
    std::vector<std::string> _offerBackgroundPresets;  // pictures, indexed by preset
    std::vector<Ref<OfferLayoutPreset>> _offerLayoutPresets;
    Color _timeLeftClr;
    Color _timerClr;
    Color _lastCallClr;
    Ref<Button> _lastCallBuyBtn;
    Ref<WindowView> _lastCallView;
    Ref<Label> _lastCallName;
    Ref<Graphic> _lastCallPicture;
    Ref<shell::CloseableView> _lastCallCloseableView;
    float _height = 0;  // without a description
    NewestAnswer _price{life};
};

}  // namespace shop
