#include "events/ThematicEventItemView.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "ui/BadgeController.h"

namespace events {

void ThematicEventItemView::Visit(Fields& f) {
    f("infoPanel", _infoPanel)("commonIcon", _commonIcon)("eventIcon", _eventIcon)("lock", _lock);
    f("commonBlock", _commonBlock)("eventBlock", _eventBlock)("lockedCommonText", _lockedCommonText);
    f("unlockedCommonText", _unlockedCommonText)("eventText", _eventText)("btnSimpleEvent", _btnSimpleEvent);
    f("badge", _badge)("rays", _rays)("animator", _animator);
}

void ThematicEventItemView::Created() {
    _btnSimpleEvent->clicked.Subscribe(life, [this] { simpleEventClick.Raise(); });
}

void ThematicEventItemView::EnableInfoPanel(bool enabled) {
    if (enabled != _infoPanel->ActiveSelf()) {
        _infoPanel->SetActive(enabled);
        if (enabled) {
            _animator->PlayClip("arrive");
        }
    }
}

void ThematicEventItemView::SetStateText(std::string_view text, bool isLockedIcon) {
    for (const Ref<Label>& label : {_lockedCommonText, _unlockedCommonText, _eventText}) {
        label->SetText(text);
        label->Owner().SetActive(isLockedIcon == (label == _lockedCommonText));
    }
}

void ThematicEventItemView::SetEventButtonVisual(bool isVisible) {
    _eventBlock->SetActive(isVisible);
    _eventIcon->Owner().SetActive(isVisible);
    _commonBlock->SetActive(!isVisible);
    _commonIcon->SetActive(!isVisible);
}

void ThematicEventItemView::SetEventIcon(std::string_view picture) { _eventIcon->SetPicture(picture); }
void ThematicEventItemView::ShowLock(bool shown) { _lock->SetActive(shown); }

void ThematicEventItemView::ShowBadge(bool shown) {
    _badge->SetState(shown);
    _rays->SetActive(shown);
    _animator->SetBool("glows", shown);
}

void ThematicEventItemView::SetInteractable(bool interactable) {
    _btnSimpleEvent->SetInteractable(interactable);
    Owner().grey = !interactable;
}

void ThematicEventItemView::SetSecondsLeft(double seconds) {
    constexpr double last = 10;  // seconds in which the event's time ticks
    _animator->SetBool("hurries", seconds > 0 && seconds <= last);
}

}  // namespace events

template<>
Type Describe<events::ThematicEventItemView>() {
    return Class<events::ThematicEventItemView>("Events.ThematicEventItemView");
}
