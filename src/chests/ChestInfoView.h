#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell
namespace ui {
class StroberAdsView;
}

namespace chests {

class ChestInfoPreset;

// Shows what a chest can hold, and sells it.
class ChestInfoView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    Signal<> backClicked;
    Signal<> buyClicked;
    Signal<> buyRefused;  // a tap while it can't be bought

    void SwitchLayoutPreset(bool isManagerPreset);
    void SetTitle(std::string_view text);
    void SetChestImage(std::string_view picture);
    void SetButtonState(bool isEnabled);
    void SetButtonInteractability(bool isEnough);
    void SetButtonText(std::string_view priceLabel);
    void ShowPrice(const Promise<std::string>& label);
    void SetAdImage(bool isVideoPrice);
    void SetPieImage(bool isRedPieImage);

    Object& FxPin() const { return *_fxPin; }
    ui::StroberAdsView& StroberAds() const { return *_stroberAds; }
    ChestInfoPreset& CardChestInfoPreset() const { return *_cardChestInfoPreset; }
    ChestInfoPreset& CollectionChestInfoPreset() const { return *_collectionChestInfoPreset; }

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<Button> _buyButton;
    Ref<ui::StroberAdsView> _stroberAds;
    Ref<Object> _adImage;
    Ref<shell::TitleView> _titleView;
    Ref<Label> _buyButtonText;
    Ref<ChestInfoPreset> _cardChestInfoPreset;
    Ref<ChestInfoPreset> _collectionChestInfoPreset;
    Ref<Object> _fxPin;
    Ref<Graphic> _chestImage;
    Ref<Object> _managerCardPreset;
    Ref<Object> _collectionCardPreset;
    OptionalRef<Object> _blueRewardPieImage;
    OptionalRef<Object> _redRewardPieImage;
    float _height = 0;  // with the button
    NewestAnswer _price{life};
};

}  // namespace chests
