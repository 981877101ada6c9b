#include "tutorial/RankHint.h"

#include "engine/core/Needs.h"
#include "engine/device/Preferences.h"
#include "engine/stage/Button.h"
#include "tutorial/BlackoutScreenView.h"
#include "tutorial/IHints.h"
#include "tutorial/TapGuide.h"

using definitions::TutorialButton;

namespace tutorial {

namespace {

constexpr float patience = .5f;  // with a button that can't be tapped any more, in seconds

}  // namespace

bool RankHint::IsDue() const {
    return _preferences.Int(rankFound) == 0 && _guide.Find(TutorialButton::RankButton);
}

// The dark also goes when the hint has to.
Promise<bool> RankHint::Show(Lifetime& hint) {
    const std::shared_ptr<void> dark(&*_blackout, [screen = _blackout](void*) {
        if (BlackoutScreenView* view = screen.Get()) {
            view->Hide();
        }
    });
    _blackout->ShowAround(_guide.Find(TutorialButton::RankButton)->Owner());
    co_await _guide.Wait(hint, {
                                   .find = [this] { return _guide.Find(TutorialButton::RankButton); },
                                   .showArrow = true,
                                   .direction = definitions::TutorialArrowDirection::Down,
                                   .isOverAll = true,
                                   .lockScreen = false,
                                   .unlockScreenAfter = false,
                                   .patience = patience,
                               });
    _preferences.Set(rankFound, 1);
    co_return true;
}

}  // namespace tutorial

template<>
Type Describe<tutorial::RankHint>() {
    return Class<tutorial::RankHint>("Tutorial.RankHint")
        .Needs<Lifetime, tutorial::TapGuide, shell::ViewContainer<tutorial::BlackoutScreenView>,
               Preferences>();
}
