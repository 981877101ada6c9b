#include "shelter/OfferPopups.h"

#include "definitions/Shelter.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeFormat.h"
#include "shell/CloseableView.h"
#include "shell/FillProgress.h"
#include "shell/IAssetProvider.h"
#include "shelter/AdBonuses.h"
#include "ui/PaymentButtons.h"

namespace shelter {

void ShelterOfferItemView::Visit(Fields& f) {
    f("button", button)("icon", _icon)("shine", _shine)("timeBar", _timeBar);
}

void ShelterOfferItemView::Created() {
    Owner().scale = {0, 0};
    Tween(ScaleTo(Owner(), {1, 1}, .4f, Ease::OutBack));
    Tween(TurnTo(*_shine, _shine->rotation - 360, 24, Ease::Linear)).Loops(-1);
}

void ShelterOfferItemView::SetIcon(std::string_view picture) { _icon->SetPicture(picture); }
void ShelterOfferItemView::UpdateLeaveAvailableTime(float part) {
    shell::FillProgress(*_timeBar, part, shell::AnimDirection::None);
}

void ActiveOfferBonusView::Visit(Fields& f) { f("icon", _icon)("timer", _timer); }
void ActiveOfferBonusView::SetIcon(std::string_view picture) { _icon->SetPicture(picture); }
void ActiveOfferBonusView::SetTime(double seconds) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _timer->SetText(seconds > 0 ? foundation::SecondsToTime(seconds, texts) : "");
}

void SimpleOfferPopup::Visit(Fields& f) {
    f("closeable", closeable)("picture", _picture)("factor", _factor)("description", _description);
    f("buttons", buttons);
}

void SimpleOfferPopup::Initialize(const IAdBonus& offer, shell::IAssetProvider& assets) {
    _picture->SetPicture(assets.Picture(offer.Definition().rewardViewId));
    _description->SetTerm(offer.Definition().popupDescriptionTerm);
    const auto* damage = dynamic_cast<const definitions::DamageMultiplicationOfferDef*>(&offer.Definition());
    if (_factor && damage) {
        _factor->SetText("x" + foundation::ToShortString(damage->multiplier));
    }
}

void OfflineRewardOfferPopup::Visit(Fields& f) {
    SimpleOfferPopup::Visit(f);
    f("reward", _reward);
}

void OfflineRewardOfferPopup::Initialize(const IAdBonus& offer, shell::IAssetProvider& assets) {
    SimpleOfferPopup::Initialize(offer, assets);
    _reward->SetText("<sprite name=money> " + foundation::ToShortString(offer.RewardVolume()));
}

}  // namespace shelter

template<>
Type Describe<shelter::ShelterOfferItemView>() {
    return Class<shelter::ShelterOfferItemView>("Shelter.ShelterOfferItemView");
}
template<>
Type Describe<shelter::ActiveOfferBonusView>() {
    return Class<shelter::ActiveOfferBonusView>("Shelter.ActiveOfferBonusView");
}
template<>
Type Describe<shelter::SimpleOfferPopup>() {
    return Class<shelter::SimpleOfferPopup>("Shelter.SimpleOfferPopup");
}
template<>
Type Describe<shelter::OfflineRewardOfferPopup>() {
    return Class<shelter::OfflineRewardOfferPopup>("Shelter.OfflineRewardOfferPopup");
}
