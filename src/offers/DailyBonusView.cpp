#include "offers/DailyBonusView.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "offers/DailyBonusItemView.h"

namespace offers {

void DailyBonusView::Visit(Fields& f) {
    f("claimButton", _claimButton)("days", _days)("dailyBonusItemViews", _dailyBonusItemViews);
}

void DailyBonusView::Created() {
    _claimButton->clicked.Subscribe(life, [this] { clickClaim.Raise(); });
    for (const Ref<DailyBonusItemView>& day : _dailyBonusItemViews) {
        day->clicked.Subscribe(life, [this] { clickClaim.Raise(); });
    }
}

void DailyBonusView::OnShow() { _days->PlayClip("deal"); }

}  // namespace offers

template<>
Type Describe<offers::DailyBonusView>() {
    return Class<offers::DailyBonusView>("Offers.DailyBonusView");
}
