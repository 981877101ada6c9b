#include "offers/OfferItemView.h"

#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/TimeFormat.h"
#include "shell/FillProgress.h"
#include "ui/TermOrText.h"

namespace offers {

void OfferItemView::Visit(Fields& f) {
    f("labelTitle", _labelTitle)("labelActiveTimer", _labelActiveTimer)("txtExtra", _txtExtra);
    f("fillRootProgress", _fillRootProgress)("fillProgress", _fillProgress)("button", _button);
    f("onActive", _onActive)("icon", _icon)("animator", _animator);
}

void OfferItemView::Created() {
    _button->clicked.Subscribe(life, [this] {
        if (onClick) {
            onClick(false);
        }
    });
}

void OfferItemView::SetIcon(std::string_view picture) { _icon->SetPicture(picture); }
void OfferItemView::SetTitleTerm(std::string_view term) { ui::SetTermOrText(*_labelTitle, term); }
void OfferItemView::SetTitle(std::string_view text) { _labelTitle->SetText(text); }

void OfferItemView::UpdateLeaveAvailableTime(float current, float max) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _labelActiveTimer->SetText(current > 0 ? foundation::SecondsToTime(current, texts) : "");
    _fillRootProgress->SetActive(current > 0);
    shell::FillProgress(*_fillProgress, max > 0 ? current / max : 0, shell::AnimDirection::None);
    SetSecondsLeft(current);
}

void OfferItemView::SetSecondsLeft(float seconds) {
    constexpr float last = 10;  // seconds in which the offer's time ticks
    _animator->SetBool("hurries", seconds > 0 && seconds <= last);
}

void OfferItemView::SetActiveOffer(bool isActive) {
    if (_onActive) {
        _onActive->SetActive(isActive);
    }
    _button->SetInteractable(!isActive);
    _animator->SetBool("glows", isActive);
}

void OfferItemView::SetExtraText(std::string_view text) {
    if (_txtExtra) {
        _txtExtra->SetText(text);
        _txtExtra->Owner().SetActive(!text.empty());
    }
}

void OfferItemView::Arrive() { _animator->PlayClip("arrive"); }
void OfferItemView::Glow() { _animator->PlayClip("start"); }
void OfferItemView::Move(bool isUp) { _animator->PlayClip(isUp ? "up" : "down"); }
void OfferItemView::Call() {
    if (_animator->State() == "rest") {
        _animator->PlayClip("call");
    }
}
void OfferItemView::Leave() { _animator->PlayClip("leave"); }

}  // namespace offers

template<>
Type Describe<offers::OfferItemView>() {
    return Class<offers::OfferItemView>("Offers.OfferItemView");
}
