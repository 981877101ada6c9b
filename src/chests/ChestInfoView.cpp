#include "chests/ChestInfoView.h"

#include "chests/ChestInfoPreset.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"
#include "ui/StroberAdsView.h"

namespace chests {

void ChestInfoView::Visit(Fields& f) {
    f("closeableView", _closeableView)("buyButton", _buyButton)("stroberAds", _stroberAds);
    f("adImage", _adImage)("titleView", _titleView)("buyButtonText", _buyButtonText);
    f("cardChestInfoPreset", _cardChestInfoPreset);
    f("collectionChestInfoPreset", _collectionChestInfoPreset);
    f("fxPin", _fxPin)("chestImage", _chestImage)("managerCardPreset", _managerCardPreset);
    f("collectionCardPreset", _collectionCardPreset)("blueRewardPieImage", _blueRewardPieImage);
    f("redRewardPieImage", _redRewardPieImage);
}

void ChestInfoView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { backClicked.Raise(); });
    _buyButton->clicked.Subscribe(life, [this] { buyClicked.Raise(); });
    _buyButton->refused.Subscribe(life, [this] { buyRefused.Raise(); });
    _height = Owner().place.size.y;
    _cardChestInfoPreset->SetDefaultState();
    _collectionChestInfoPreset->SetDefaultState();
}

void ChestInfoView::SwitchLayoutPreset(bool isManagerPreset) {
    _managerCardPreset->SetActive(isManagerPreset);
    _collectionCardPreset->SetActive(!isManagerPreset);
}

void ChestInfoView::SetTitle(std::string_view text) { _titleView->SetText(text); }
void ChestInfoView::SetChestImage(std::string_view picture) { _chestImage->SetPicture(picture); }
// Without the button the panel ends where the button would begin.
void ChestInfoView::SetButtonState(bool isEnabled) {
    constexpr float button = 92;  // its height, with the gap above
    _buyButton->Owner().SetActive(isEnabled);
    Owner().place.size.y = _height - (isEnabled ? 0 : button);
}
void ChestInfoView::SetButtonInteractability(bool isEnough) { _buyButton->SetInteractable(isEnough); }
void ChestInfoView::SetButtonText(std::string_view priceLabel) {
    _price.Drop();
    _buyButtonText->SetText(priceLabel);
}
void ChestInfoView::ShowPrice(const Promise<std::string>& label) {
    _price.Await(label, [this](const std::string& text) { _buyButtonText->SetText(text); });
}
void ChestInfoView::SetAdImage(bool isVideoPrice) { _adImage->SetActive(isVideoPrice); }

void ChestInfoView::SetPieImage(bool isRedPieImage) {
    if (_redRewardPieImage && _blueRewardPieImage) {
        _redRewardPieImage->SetActive(isRedPieImage);
        _blueRewardPieImage->SetActive(!isRedPieImage);
    }
}

}  // namespace chests

template<>
Type Describe<chests::ChestInfoView>() {
    return Class<chests::ChestInfoView>("Chests.ChestInfoView");
}
