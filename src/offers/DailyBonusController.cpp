#include "offers/DailyBonusController.h"

#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "engine/core/Clock.h"
#include "engine/core/IsAny.h"
#include "engine/core/OneAtATime.h"
#include "engine/motion/Tween.h"
#include "offers/DailyBonusDays.h"
#include "offers/DailyBonusItemView.h"
#include "offers/DailyBonusView.h"
#include "shell/IAssetProvider.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

#include <utility>

namespace offers {

bool DailyBonusController::IsReady() const { return _days.IsReady(); }

Promise<> DailyBonusController::Offer() {
    if (!_tutorial.IsPassed() || _tutorial.HasActiveStep() || !_game.Has<world::DailyBonusUnlocked>()) {
        return {};
    }
    _days.Begin();
    if (!IsReady()) {
        return {};
    }
    _visit.Begin(life);
    _closed = {};
    OpenWindow();
    return _closed.Get();
}

// Shows which days are ticked off, ready or still locked, and the present on each card.
void DailyBonusController::OpenWindow() {
    using State = DailyBonusItemView::State;
    const int today = _days.Today();
    for (int day = 0; day < _days.Count(); ++day) {
        const definitions::DailyBonusDef& bonus = _days.BonusOf(day);
        DailyBonusItemView& card = *_view->DailyBonusItemViews()[day];
        card.SetDay(day + 1);
        if (bonus.rewardTerm.empty()) {
            card.SetText(bonus.rewardLabel);
        } else {
            card.SetTerm(bonus.rewardTerm);
        }
        if (const auto icon = _assets.Load<shell::Sprite>(bonus.viewName)) {
            card.SetIcon(icon->picture);
        }
        card.SetState(day == today ? State::Today : day < today ? State::Collected : State::Locked);
    }
    _view->clickClaim.Subscribe(_visit.Life(), OneAtATime([this] { return Claim(_visit.Life()); }));
    _view->Show();
}

// The present leaves its card before it is given. Players who quit the game meanwhile find it again.
Promise<> DailyBonusController::Claim(Lifetime&) {
    _view->DailyBonusItemViews()[_days.Today()]->PlayClaim();
    co_await _clock.Real(DailyBonusItemView::claimTime);
    _noticeFollows = !IsAny<definitions::ChestReward>(*_days.BonusOf(_days.Today()).reward);
    _days.Collect();
    _closed.Complete();
}

void DailyBonusController::Hide() {
    _visit.End();
    if (std::exchange(_noticeFollows, false)) {
        Tween::Delay(_view->Owner(), shell::UIWindow::noticeStands, [this] { _view->Hide(); }).InRealTime();
    } else {
        _view->Hide();
    }
}

}  // namespace offers

template<>
Type Describe<offers::DailyBonusController>() {
    using namespace offers;
    return Class<DailyBonusController>("Offers.DailyBonusController")
        .Is<IDailyBonus>()
        .Needs<Lifetime, DailyBonusDays, world::GameWorld, tutorial::ITutorial, shell::IAssetProvider,
               shell::ViewContainer<DailyBonusView>, Clock>();
}
