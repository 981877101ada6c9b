#include "scene/BuildingManagerView.h"

#include "engine/motion/Tween.h"
#include "engine/stage/Button.h"
#include "scene/Shown.h"
#include "world/Managers.h"

#include <cmath>

namespace scene {

void BuildingManagerView::Visit(Fields& f) {
    f("button", _button)("disabledOnAutomation", _disabledOnAutomation);
    f("enabledOnAutomation", _enabledOnAutomation)("arrowTutorRoot", _arrowTutorRoot)("hired", _hired);
    f("isNotifyMarkerEnabled", _isNotifyMarkerEnabled);
    f("notifierMarkerAvailableAuto", _notifierMarkerAvailableAuto);
    f("notifierMarkerNotEnoughCurrencyAuto", _notifierMarkerNotEnoughCurrencyAuto);
    f("notifierMarkerAvailableNonAuto", _notifierMarkerAvailableNonAuto);
    f("notifierMarkerNotEnoughCurrencyNonAuto", _notifierMarkerNotEnoughCurrencyNonAuto);
    f("notifierMarkerNotEnoughCardsNonAuto", _notifierMarkerNotEnoughCardsNonAuto);
}

void BuildingManagerView::Created() {
    _button->clicked.Subscribe(life, [this] { clicked.Raise(); });
    SetAutomationView(false);
}

void BuildingManagerView::SetFlippedX(bool isFlipped) {
    float& width = _button->Owner().scale.x;
    width = isFlipped ? -std::abs(width) : std::abs(width);
}

void BuildingManagerView::SetAutomationView(bool isAutomated) {
    Show(_disabledOnAutomation, !isAutomated);
    Show(_enabledOnAutomation, isAutomated);
}

// A button that is off lets the finger through to what lies behind it.
void BuildingManagerView::SetTappable(bool isTappable) { _button->SetOn(isTappable); }

// The face of a manager who was just hired jumps.
void BuildingManagerView::WelcomeManager() {
    _hired->SetActive(false);
    _hired->SetActive(true);
    Object& face = *_enabledOnAutomation;
    KillTweens(face);
    face.scale = {1, 1};
    Tween(PunchScale(face, {.45f, .45f}, .7f, 4));
}

void BuildingManagerView::ShowNotifierAvailableMarkerView(bool isAuto,
                                                          world::BuildingManagerUpgradeNotifierState state) {
    using enum world::BuildingManagerUpgradeNotifierState;
    if (!_isNotifyMarkerEnabled) {
        return;
    }
    Show(_notifierMarkerAvailableAuto, isAuto && state == Available);
    Show(_notifierMarkerNotEnoughCurrencyAuto, false);
    Show(_notifierMarkerAvailableNonAuto, !isAuto && state == Available);
    Show(_notifierMarkerNotEnoughCurrencyNonAuto, !isAuto && state == PartialAvailable);
    Show(_notifierMarkerNotEnoughCardsNonAuto, !isAuto && state == NotAvailable);
}

}  // namespace scene

template<>
Type Describe<scene::BuildingManagerView>() {
    return Class<scene::BuildingManagerView>("Scene.BuildingManagerView");
}
