#include "offers/AdsHeliBonusView.h"

#include "engine/stage/Button.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "ui/StroberAdsView.h"

namespace offers {

void AdsHeliBonusView::Visit(Fields& f) {
    f("contentRewards", _contentRewards)("closeBtns", _closeBtns)("adsBtn", _adsBtn);
}

void AdsHeliBonusView::Created() {
    for (const Ref<Button>& button : _closeBtns) {
        button->clicked.Subscribe(life, [this] { clickClose.Raise(); });
    }
    _adsBtn->AdButton().clicked.Subscribe(life, [this] { clickAds.Raise(); });
}

void AdsHeliBonusView::ResetRewardPrefabs() { DestroyAllChildren(*_contentRewards); }

void AdsHeliBonusView::SetAvailableAds(bool isAvailable) { _adsBtn->SetAdsView(isAvailable); }

}  // namespace offers

template<>
Type Describe<offers::AdsHeliBonusView>() {
    return Class<offers::AdsHeliBonusView>("Offers.AdsHeliBonusView");
}
