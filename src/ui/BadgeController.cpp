#include "ui/BadgeController.h"

#include "engine/motion/Tween.h"
#include "engine/stage/IClipPlayer.h"
#include "engine/stage/Label.h"

namespace ui {

namespace {

constexpr float growSeconds = .3f;  // in which a red mark grows

}  // namespace

void BadgeController::Visit(Fields& f) { f("badgeIcon", _badgeIcon)("text", _text); }

void BadgeController::Created() { _badgeIcon->scale = {}; }

void BadgeController::SetCount(int count) {
    const bool grows = std::exchange(_countBadges, count) < count;
    SetState(count > 0);
    if (IClipPlayer* moves = grows ? FindPlayer(Owner(), "pop") : nullptr) {
        KillTweens(*_badgeIcon);
        _badgeIcon->scale = {1, 1};
        moves->PlayClip("pop");
    }
}

void BadgeController::SetState(bool isActive) {
    _countBadges = isActive ? _countBadges : 0;
    if (_countBadges > 0 && _text) {
        _text->SetText(std::to_string(_countBadges));
    }
    if (_isVisible != isActive) {
        _isVisible = isActive;
        KillTweens(*_badgeIcon);
        Tween(ScaleTo(*_badgeIcon, isActive ? Vec2{1, 1} : Vec2{}, growSeconds));
    }
}

void BadgeController::Remove(int count) { SetCount(_countBadges - count); }

}  // namespace ui

template<>
Type Describe<ui::BadgeController>() {
    return Class<ui::BadgeController>("Ui.BadgeController");
}
