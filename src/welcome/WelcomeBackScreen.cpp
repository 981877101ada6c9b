#include "welcome/WelcomeBackScreen.h"

#include "definitions/RewardLooks.h"
#include "economy/IAdsController.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/OneAtATime.h"
#include "ui/GatherFxController.h"
#include "ui/PaymentButtons.h"
#include "welcome/WelcomeBackController.h"
#include "welcome/WelcomeBackEcsController.h"
#include "welcome/WelcomeBackFX.h"
#include "welcome/WelcomeBackOffers.h"
#include "welcome/WelcomeBackView.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <utility>

namespace welcome {

namespace {

constexpr int coinsToCounter = 16;  // that fly when the player takes what an absence has earned

}  // namespace

WelcomeBackScreen::WelcomeBackScreen(Lifetime& scopeLife, world::GameWorld& game,
                                     WelcomeBackEcsController& absence, WelcomeBackController& claims,
                                     WelcomeBackOffers& offers, economy::IFinanceProcessor& finance,
                                     Maybe<WelcomeBackFX> fx, ui::GatherFxController& coins, Clock& clock,
                                     Stage& stage, const Touch& touch)
    : life(scopeLife),
      _game(game),
      _absence(absence),
      _claims(claims),
      _offers(offers),
      _finance(finance),
      _fx(fx),
      _coins(coins),
      _closeButton(clock,
                   [this](bool enabled) {
                       if (_view) {
                           _view->SetCloseBtnVisibilityState(enabled);
                       }
                   }),
      _priceButtons(clock, stage, touch, [this](bool enabled) {
          _canPay = enabled;
          if (_view) {
              _view->EnableOffers(enabled);
              UpdateButtons();
          }
      }) {}

void WelcomeBackScreen::CalculateGlobalTimers() { _absence.CalculateGlobalTimers(); }
IWelcomeBack::Model WelcomeBackScreen::Unclaimed() const { return _claims.Unclaimed(); }

IWelcomeBack::Model WelcomeBackScreen::Calculate() {
    const Model now = _absence.Calculate();
    const Model before = Unclaimed();
    if (!now || !before) {
        return now ? now : before;
    }
    return std::make_shared<world::UnclaimedIncome>(
        world::UnclaimedIncome{now->away + before->away, now->earning + before->earning,
                               now->coins + before->coins, now->goods + before->goods});
}

void WelcomeBackScreen::LetPass() {
    CalculateGlobalTimers();
    _claims.Offer(Calculate());
}

Promise<> WelcomeBackScreen::OpenAndWaitForClose(Model earned) {
    if (!earned || earned->coins < 1) {
        return {};
    }
    _claims.Offer(earned);
    _visit.Begin(life);
    _closed = {};
    _end.Complete();  // of the previous welcome, or it would hide this one
    _view = _offers.Window();
    Fill(*earned);
    Bind();
    _view->Show(earned);
    _closeButton.Start(false);
    _priceButtons.Start(_visit.Life());
    return _closed.Get();
}

void WelcomeBackScreen::Fill(const world::UnclaimedIncome& earned) {
    _view->SetGetXMultiplierTexts(_claims.VideoMultiplier(), _claims.AnotherMultiplier());
    _view->SetTimerBar(earned, _absence.GetOfflineIdleTime());
    _offers.Show(_visit.Life(), *_view);
    UpdateButtons();
    ShowPrice(_visit.Life());
}

void WelcomeBackScreen::UpdateButtons() {
    ui::PaymentButtons& buttons = _view->Buttons();
    buttons.Show(_game.Has<world::NoAdsPurchased>(), world::CanPayWithVideos(_game));
    buttons.SetAvailableAds(_finance.IsEnough(_claims.VideoPrice()));
    buttons.EnableAnotherPrice(_canPay && _finance.IsEnough(_claims.AnotherPrice()));
}

void WelcomeBackScreen::Bind() {
    _view->clickClose.Subscribe(_visit.Life(), OneAtATime([this] {
                                    return Claim(_visit.Life(), &WelcomeBackController::GetBaseIncome);
                                }));
    _view->Buttons().clicked.Subscribe(_visit.Life(), OneAtATime([this](ui::Payment payment) {
                                           return Claim(_visit.Life(),
                                                        payment == ui::Payment::Video
                                                            ? &WelcomeBackController::ProcessVideoReward
                                                            : &WelcomeBackController::ProcessAnotherReward);
                                       }));
    _finance.SubscribeEnoughChanged(_visit.Life(), _claims.VideoPrice(), [this](bool) { UpdateButtons(); });
    _game.Select<world::NoAdsPurchased>().added.Subscribe(_visit.Life(),
                                                          [this](const Change&) { UpdateButtons(); });
}

Promise<> WelcomeBackScreen::ShowPrice(Lifetime&) {
    const std::string price = co_await _finance.GetLabel(_claims.AnotherPrice());
    _view->Buttons().SetAnotherPrice(price);
}

Promise<> WelcomeBackScreen::Claim(Lifetime&, Way way) {
    co_await (_claims.*way)();
    if (!_claims.IsOffering()) {
        _rewardFollows = way != &WelcomeBackController::GetBaseIncome;
        if (!_rewardFollows) {
            co_await HideAndCelebrate(life);
            // The coins go on flying when an offer follows.
            _coins.PlayInWindow(definitions::Counter::Coins, _view->Owner(), coinsToCounter);
        }
        _closed.Complete();
    }
}

Promise<> WelcomeBackScreen::HideAndCelebrate(Lifetime&) {
    co_await _view->Hide();
    if (_fx) {
        _fx->ShowFX();
    }
}

void WelcomeBackScreen::Close() {
    _visit.End();
    _claims.Offer(nullptr);
    _closeButton.Stop();
    if (_view && std::exchange(_rewardFollows, false)) {
        _end = Tween::Delay(_view->Owner(), shell::UIWindow::noticeStands, [this] {
                   HideAndCelebrate(life);
               }).InRealTime();
    } else if (_view) {
        _view->Hide();
    }
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackScreen>() {
    using namespace economy;
    using namespace welcome;
    return Class<WelcomeBackScreen>("Welcome.WelcomeBackScreen")
        .Is<welcome::IWelcomeBack>()
        .Needs<Lifetime, world::GameWorld, WelcomeBackEcsController, WelcomeBackController, WelcomeBackOffers,
               IFinanceProcessor, Maybe<welcome::WelcomeBackFX>, ui::GatherFxController, Clock, Stage,
               Touch>();
}
