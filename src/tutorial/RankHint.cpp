#include "tutorial/RankHint.h"

#include "engine/core/Needs.h"
#include "engine/device/Preferences.h"
#include "engine/stage/Button.h"
#include "tutorial/BlackoutScreenView.h"
#include "tutorial/IHints.h"
#include "tutorial/TapGuide.h"

using definitions::TutorialButton;

namespace tutorial {

bool RankHint::IsDue() const {
    return _preferences.Int(rankFound) == 0 && _guide.Find(TutorialButton::RankButton);
}

// The dark also goes when the hint is cut short.
Promise<bool> RankHint::Show(Lifetime& hint) {
    const std::shared_ptr<void> dark(&*_blackout, [screen = _blackout](void*) {
        if (BlackoutScreenView* view = screen.Get()) {
            view->Hide();
        }
    });
    _blackout->ShowAround(_guide.Find(TutorialButton::RankButton)->Owner());
    TapGuide::Taps taps = TapGuide::Hint([this] { return _guide.Find(TutorialButton::RankButton); });
    taps.direction = definitions::TutorialArrowDirection::Down;
    taps.isOverAll = true;
    co_await _guide.Wait(hint, std::move(taps));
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
