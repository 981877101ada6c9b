#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Animator;
class Button;
class Graphic;
class Label;

namespace ui {
class BadgeController;
}

namespace events {

// The button of the event on the main screen.
class ThematicEventItemView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> simpleEventClick;

    void EnableInfoPanel(bool enabled);  // without it the button can't be seen
    void SetStateText(std::string_view text, bool isLockedIcon);
    void SetEventButtonVisual(bool isVisible);  // the event's own look, or the common one
    void SetEventIcon(std::string_view picture);
    void ShowLock(bool shown);
    void ShowBadge(bool shown);  // something waits for the player, so it also glows
    void SetInteractable(bool interactable);
    void SetSecondsLeft(double seconds);  // the button hurries during the last ten

private:
    void Created() override;

    Ref<Object> _infoPanel;
    Ref<Object> _commonIcon;
    Ref<Graphic> _eventIcon;
    Ref<Object> _lock;
    Ref<Object> _commonBlock;
    Ref<Object> _eventBlock;
    Ref<Label> _lockedCommonText;
    Ref<Label> _unlockedCommonText;
    Ref<Label> _eventText;
    Ref<Button> _btnSimpleEvent;
    Ref<ui::BadgeController> _badge;
    Ref<Object> _rays;
    Ref<Animator> _animator;
};

}  // namespace events
