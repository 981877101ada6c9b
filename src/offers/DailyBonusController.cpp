#include "offers/DailyBonusController.h"

#include "definitions/GlobalConstants.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Clock.h"
#include "engine/core/IsAny.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/DeviceClock.h"
#include "engine/motion/Tween.h"
#include "foundation/TimeCheatPrevention.h"
#include "offers/DailyBonusItemView.h"
#include "offers/DailyBonusView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>
#include <utility>

namespace offers {

using world::DailyBonusProgress;

namespace {

constexpr double secondsInDay = 86400;

}  // namespace

DailyBonusController::DailyBonusController(
    Lifetime& scopeLife, world::GameWorld& game, const shell::DefinitionsHolder& definitions,
    const foundation::TimeCheatPrevention& time, const IDeviceClock& deviceClock,
    const tutorial::ITutorial& tutorial, economy::IPurchaseTracker& purchases, shell::IAssetProvider& assets,
    shell::ViewContainer<DailyBonusView> view, Clock& clock)
    : life(scopeLife),
      _game(game),
      _definitions(definitions),
      _time(time),
      _deviceClock(deviceClock),
      _tutorial(tutorial),
      _purchases(purchases),
      _assets(assets),
      _view(view),
      _clock(clock) {}

int DailyBonusController::DailyBonusesCount() const {
    return static_cast<int>(std::min(_view->DailyBonusItemViews().size(),
                                     _definitions.Get<definitions::DailyBonusesDef>().items.size()));
}

// The table may have become shorter since that day was saved.
int DailyBonusController::Today() const {
    const auto* progress = _game.Try<DailyBonusProgress>();
    return progress ? std::max(progress->id, 0) % DailyBonusesCount() : 0;
}

const definitions::DailyBonusDef& DailyBonusController::BonusOf(int day) const {
    return _definitions.Get<definitions::DailyBonusesDef>().items[day];
}

bool DailyBonusController::IsReady() const {
    const auto& constants = _definitions.Get<definitions::GlobalConstants>();
    if (!_game.Has<world::DailyBonusUnlocked>() || DailyBonusesCount() == 0 ||
        world::ValueOf<world::LevelId>(_game) < constants.dailyBonusUnlockLvl) {
        return false;
    }
    const auto* progress = _game.Try<DailyBonusProgress>();
    const double wait = progress ? -_time.GetSecondsSinceTimeUTC(progress->dateTime.Midnight()) : 0;
    return wait <= 0 || wait > secondsInDay;  // nobody waits for longer: the clock was wrong then
}

Promise<> DailyBonusController::Offer() {
    if (!_tutorial.IsPassed() || _tutorial.HasActiveStep() || !_game.Has<world::DailyBonusUnlocked>()) {
        return {};
    }
    if (!_game.Has<DailyBonusProgress>()) {
        const DateTime now = _deviceClock.Now();
        _game.Replace<DailyBonusProgress>(0, (now + _deviceClock.LocalOffset(now)).Midnight());
    }
    if (!IsReady()) {
        return {};
    }
    _visit.Begin(life);
    _closed = {};
    OpenWindow();
    return _closed.Get();
}

void DailyBonusController::OpenWindow() {
    using State = DailyBonusItemView::State;
    const int today = Today();
    for (int day = 0; day < DailyBonusesCount(); ++day) {
        const definitions::DailyBonusDef& bonus = BonusOf(day);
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

// The present leaves its card first. Who leaves the game meanwhile finds it again.
Promise<> DailyBonusController::Claim(Lifetime&) {
    _view->DailyBonusItemViews()[Today()]->PlayClaim();
    co_await _clock.Real(DailyBonusItemView::claimTime);
    CollectItem();
    _closed.Complete();
}

void DailyBonusController::CollectItem() {
    const int today = Today();
    _noticeFollows = !IsAny<definitions::ChestReward>(*BonusOf(today).reward);
    const DailyBonusProgress before = _game.Get<DailyBonusProgress>();
    const DailyBonusProgress next{(today + 1) % DailyBonusesCount(),
                                  _time.GetDateTimeUTC() + Duration::Seconds(secondsInDay)};
    _purchases.Grant(
        {.reward = BonusOf(today).reward,
         .mark = [this, next] { _game.Replace<DailyBonusProgress>(next.id, next.dateTime); },
         .takeBack = [this, before] { _game.Replace<DailyBonusProgress>(before.id, before.dateTime); }});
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
        .Needs<Lifetime, world::GameWorld, shell::DefinitionsHolder, foundation::TimeCheatPrevention,
               IDeviceClock, tutorial::ITutorial, economy::IPurchaseTracker, shell::IAssetProvider,
               shell::ViewContainer<DailyBonusView>, Clock>();
}
