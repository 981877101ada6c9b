#include "offers/IncomeBoostGameState.h"

#include "definitions/Boosters.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/IncomeBoostController.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "offers/IncomeBoostView.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace offers {

void IncomeBoostGameState::OnEnter() {
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->watchBoosterAd.Subscribe(Visit(), OneAtATime([this] { return WatchVideo(); }));
    const auto minutes = [this](int step) { return _boost.GetCurrentBoosterModel(step).durationInMin; };
    _view->SetAdsTime({minutes(1), minutes(2), minutes(3)});
    _isWatching = false;
    Update();
    _boost.Propose();
    _view->Show();
}

void IncomeBoostGameState::OnExit() { _view->Hide(); }

// The next step opens only when nothing covers the window any more, so that the player sees it.
Promise<> IncomeBoostGameState::WatchVideo() {
    _isWatching = true;
    co_await _boost.ShowIncomeBoosterAd();
    _isWatching = false;
}

// The income before and after the boost, its time left, and whether there is a video to watch.
void IncomeBoostGameState::Update() {
    if (_isWatching) {
        return;
    }
    static const definitions::Price anyVideo = std::make_shared<definitions::RewardedVideoPrice>();
    const Localisation& texts = _view->Owner().OnStage().looks->texts;
    const double income = world::ValueOf<world::SummaryIncome>(_game);
    _boost.Initialize();
    _view->SetBoost(_boost.AdBoostViewCount(), _boost.TimeLeft());
    _view->SetAdsIconOnBtn(!_game.Has<world::NoAdsPurchased>());
    _view->SetAvailableAds(_finance.IsEnough(anyVideo));
    _view->SetIncomeValues(foundation::ToPerSeconds(income, texts),
                           foundation::ToPerSeconds(income * 2, texts));
}

}  // namespace offers

template<>
Type Describe<offers::IncomeBoostGameState>() {
    return Class<offers::IncomeBoostGameState>("Offers.IncomeBoostGameState")
        .Needs<states::IGameStateHistoryController, shell::ViewContainer<offers::IncomeBoostView>,
               economy::IncomeBoostController, economy::IFinanceProcessor, world::GameWorld>();
}
