#include "welcome/WelcomeBackScreen.h"

#include "definitions/GlobalConstants.h"
#include "definitions/ShopFilters.h"
#include "economy/IAdsController.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/OneAtATime.h"
#include "engine/motion/Tween.h"
#include "offers/NoAdsOfferController.h"
#include "offers/NoAdsProposalOfferView.h"
#include "shell/DefinitionsHolder.h"
#include "shop/Entries.h"
#include "shop/IShopBaseItemView.h"
#include "shop/IShopCatalogue.h"
#include "shop/IShopItems.h"
#include "shop/PopupOfferGameState.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "ui/GatherFxController.h"
#include "welcome/WelcomeBackController.h"
#include "welcome/WelcomeBackEcsController.h"
#include "welcome/WelcomeBackFX.h"
#include "welcome/WelcomeBackModel.h"
#include "welcome/WelcomeBackView.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

#include <algorithm>

namespace welcome {

namespace {

constexpr int coinsToCounter = 16;

}  // namespace

WelcomeBackScreen::WelcomeBackScreen(Lifetime& scopeLife, world::GameWorld& game,
                                     WelcomeBackEcsController& absence, WelcomeBackController& claims,
                                     economy::IFinanceProcessor& finance,
                                     const shell::DefinitionsHolder& definitions,
                                     shell::ViewContainer<WelcomeBackView> view,
                                     shell::ViewContainer<WelcomeBackOfferView> offerView,
                                     const shop::IShopCatalogue& catalogue, shop::IShopItems& items,
                                     offers::NoAdsOfferController& noAds,
                                     Later<states::PauseOverlayGameStateMachine> machine,
                                     Maybe<WelcomeBackFX> fx, ui::GatherFxController& coins, Clock& clock)
    : life(scopeLife),
      _game(game),
      _absence(absence),
      _claims(claims),
      _finance(finance),
      _constants(definitions.Get<definitions::GlobalConstants>()),
      _plainView(view),
      _offerView(offerView),
      _catalogue(catalogue),
      _items(items),
      _noAds(noAds),
      _machine(machine),
      _fx(fx),
      _coins(coins),
      _closeButton(clock, [this](bool enabled) {
          if (_view) {
              _view->SetCloseBtnVisibilityState(enabled);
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
    return std::make_shared<WelcomeBackModel>(
        WelcomeBackModel{now->deltaTime + before->deltaTime, now->deltaTimeIncomed + before->deltaTimeIncomed,
                         now->income + before->income, now->uniqueIncome + before->uniqueIncome});
}

void WelcomeBackScreen::LetPass() {
    CalculateGlobalTimers();
    _claims.Offer(Calculate());
}

Promise<> WelcomeBackScreen::OpenAndWaitForClose(Model earned) {
    if (!earned || earned->income < 1) {
        return {};
    }
    _claims.Offer(earned);
    _visit.Begin(life);
    _closed = {};
    _view = ChooseView();
    Fill(*earned);
    Bind();
    _view->Show(earned, shell::UIShowFlags::BringToFront);
    _closeButton.Start(false);
    return _closed.Get();
}

WelcomeBackView& WelcomeBackScreen::ChooseView() const {
    return _game.Has<world::IdleTimeOfferPurchased>() ? *_plainView : *_offerView;
}

void WelcomeBackScreen::Fill(const WelcomeBackModel& earned) {
    _view->SetGetXMultiplierTexts(_constants.adsMultiplier, _constants.hardMultiplier);
    _view->SetTimerBar(earned.deltaTime.TotalSeconds(), _absence.GetOfflineIdleTime());
    ShowOffers();
    UpdateButtons();
    ShowPrice(_visit.Life());
}

// More hours for the next absence. Whoever has them is offered the removal of advertisements.
void WelcomeBackScreen::ShowOffers() {
    _view->OfferView().Root().SetActive(false);
    _view->NoAdsProposalOffer().Owner().SetActive(false);
    if (_game.Has<world::IdleTimeOfferPurchased>()) {
        _noAds.ShowAndSetOfferIfAvailable(_visit.Life(), _view->NoAdsProposalOffer());
    } else {
        ShowMoreHours();
    }
    _view->FitToOffers();
}

void WelcomeBackScreen::ShowMoreHours() {
    const std::vector<const definitions::ShopItemModel*> items = _catalogue.ShopItems();
    const auto offer = std::ranges::find_if(items, [this](const definitions::ShopItemModel* item) {
        return dynamic_cast<const definitions::OfflineIncomeTimeViewFilter*>(item->viewFilter.get()) &&
               shop::IsVisible(*item, _game);
    });
    if (offer == items.end()) {
        return;
    }
    _view->OfferView().Root().SetActive(true);
    _items.SetItem(_view->OfferView(), **offer);
    _view->OfferView().onClickBuy = [this, item = shop::Shared(**offer)] {
        _claims.WantsMore(item->reward->ViewId());
        _machine->Enter<shop::PopupOfferPauseGameState>(
            {.item = item, .placement = shop::OfferPlacement::WelcomeBack});
    };
}

void WelcomeBackScreen::UpdateButtons() {
    _view->SetNoAdsStateBtns(_game.Has<world::NoAdsPurchased>());
    _view->SetAvailableAds(_finance.IsEnough(_claims.VideoPrice()));
    _view->EnableAnotherPriceButton(_finance.IsEnough(_constants.hardPrice));
}

void WelcomeBackScreen::Bind() {
    const std::pair<Signal<>*, Way> ways[] = {
        {&_view->clickClose, &WelcomeBackController::GetBaseIncome},
        {&_view->clickVideo, &WelcomeBackController::ProcessVideoReward},
        {&_view->clickAnotherPrice, &WelcomeBackController::ProcessAnotherReward},
    };
    for (const auto& [click, way] : ways) {
        click->Subscribe(_visit.Life(),
                         OneAtATime([this, chosen = way] { return Claim(_visit.Life(), chosen); }));
    }
    _finance.SubscribeEnoughChanged(_visit.Life(), _claims.VideoPrice(), [this](bool) { UpdateButtons(); });
    _game.Select<world::NoAdsPurchased>().added.Subscribe(_visit.Life(), [this](const Change&) {
        UpdateButtons();
        _view->NoAdsProposalOffer().Owner().SetActive(false);
        _view->FitToOffers();
    });
}

Promise<> WelcomeBackScreen::ShowPrice(Lifetime&) {
    const std::string price = co_await _finance.GetLabel(_constants.hardPrice);
    _view->SetAnotherPrice(price);
}

Promise<> WelcomeBackScreen::Claim(Lifetime&, Way way) {
    co_await (_claims.*way)();
    if (!_claims.IsOffering()) {
        _rewardFollows = way != &WelcomeBackController::GetBaseIncome;
        if (!_rewardFollows) {
            co_await HideAndCelebrate(life);
            _coins.PlayInWindow<ui::SoftCurrencyView>(_view->Owner(), coinsToCounter);  // an offer may follow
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
        Tween::Delay(_view->Owner(), shell::UIWindow::noticeStands, [this] {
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
        .Needs<Lifetime, world::GameWorld, WelcomeBackEcsController, WelcomeBackController, IFinanceProcessor,
               shell::DefinitionsHolder, shell::ViewContainer<WelcomeBackView>,
               shell::ViewContainer<WelcomeBackOfferView>, shop::IShopCatalogue, shop::IShopItems,
               offers::NoAdsOfferController, Later<states::PauseOverlayGameStateMachine>,
               Maybe<welcome::WelcomeBackFX>, ui::GatherFxController, Clock>();
}
