#include "offers/HeliBonusView.h"

#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"

namespace offers {

void HeliBonusView::Visit(Fields& f) { f("fxOnClick", _fxOnClick)("premiumFx", _premiumFx); }

void HeliBonusView::InitFlight(Vec2 startingPosition) {
    KillTweens(Owner());
    Owner().alpha = 1;
    Owner().place.position = startingPosition;
    Owner().SetActive(true);
}

void HeliBonusView::PlayClickEffects() {
    if (_fxOnClick) {
        _fxOnClick->Play();
    }
}

void HeliBonusView::Leave() {
    constexpr float seconds = .5f;
    Tween(FadeTo(Owner(), 0, seconds)).OnEnd([this] { Owner().SetActive(false); });
}

void HeliBonusView::SetPremium(bool isPremium) {
    if (_premiumFx) {
        _premiumFx->SetActive(isPremium);
    }
}

}  // namespace offers

template<>
Type Describe<offers::HeliBonusView>() {
    return Class<offers::HeliBonusView>("Offers.HeliBonusView");
}
