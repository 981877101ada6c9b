#include "managers/DetailedManagerGameState.h"

#include "economy/FinanceNews.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Clock.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Localisation.h"
#include "managers/ManagerDetailedView.h"
#include "managers/UpgradeManagerGameState.h"
#include "notices/RewardNoticeController.h"
#include "offers/IManagerOffers.h"
#include "scene/BuildingsViewController.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

namespace managers {

using definitions::BuildingModelList;
using definitions::ManagerModel;
using definitions::ManagersCardPrice;
using definitions::Price;

namespace {

const ManagerModel& ModelOf(Entity manager) { return *manager.Get<world::ManagerModel>().model; }
int LevelOf(Entity manager) { return manager.Get<world::Manager>().level; }

bool HasRequiredLevel(const ManagerDetails& details) {
    return details.requiredLevel > 0 && LevelOf(details.manager) >= details.requiredLevel;
}

// Somebody who was promised a discount pays that.
Price UpgradePrice(Entity manager) {
    if (const auto* discounted = manager.Try<world::ManagerUpgradePrice>()) {
        return discounted->value;
    }
    return ModelOf(manager).GetCurrentLevelSpec(LevelOf(manager)).price;
}

}  // namespace

DetailedManagerGameState::DetailedManagerGameState(
    Lifetime& town, world::GameWorld& game, const shell::DefinitionsHolder& definitions,
    Later<states::GameStateMachine> machine, shell::ViewContainer<ManagerDetailedView> view,
    shell::IAssetProvider& assets, economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
    economy::FinanceNews& news, scene::BuildingsViewController& buildings, const Localisation& texts,
    Clock& clock, offers::IManagerOffers& offers, Later<notices::RewardNoticeController> notices)
    : _town(town),
      _game(game),
      _definitions(definitions),
      _machine(machine),
      _view(view),
      _assets(assets),
      _finance(finance),
      _purchases(purchases),
      _news(news),
      _buildings(buildings),
      _texts(texts),
      _clock(clock),
      _offers(offers),
      _notices(notices) {}

void DetailedManagerGameState::OnEnter(ManagerDetails details) {
    _shown = details;
    if (HasRequiredLevel(_shown)) {
        GoBack();
        return;
    }
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->upgradeClicked.Subscribe(Visit(), OneAtATime([this] { return TryUpgradeManager(); }));
    const auto refresh = [this](const Change& change) {
        if (change.entity == _shown.manager) {
            SetView();
        }
    };
    _game.Select<world::Manager>().updated.Subscribe(Visit(), refresh);
    _game.Select<world::Manager>().updated.Subscribe(Visit(), [this](const Change& change) {
        if (change.entity == _shown.manager && !_isRaising && HasRequiredLevel(_shown)) {
            ReturnAfterNews();
        }
    });
    _game.Select<world::CountCards>().updated.Subscribe(Visit(), refresh);
    _game.Select<world::ManagerUpgradePrice>().updated.Subscribe(Visit(), refresh);
    SetView();
}

// A card that was bought or given is celebrated first.
Promise<> DetailedManagerGameState::ReturnAfterNews() {
    co_await _clock.Frames(1);
    co_await _notices->DequeAll();
    GoBack();
}

void DetailedManagerGameState::SetView() {
    const ManagerModel& model = ModelOf(_shown.manager);
    const int level = LevelOf(_shown.manager);
    const definitions::ManagerLevelModel& current = model.GetCurrentLevelSpec(level);
    const definitions::ManagerLevelModel& next = model.GetNextLevelSpec(level);
    const bool isLast = &current == &next;

    _view->SetManagerName(_texts.Translate("Managers/" + model.id));
    _view->SetManagerType(model.cardType);
    _view->SetManagerIcon(_assets.Picture(model.iconName), model.cardType);
    _view->SetBuildingType(
        _texts.Translate(_definitions.Get<BuildingModelList>()[model.resourceType]->nameTerm));
    _view->SetFarmIcon(_buildings.GetBuildingImage(model));
    _view->SetLevel(level);
    _view->SetMultipliers(level <= 0 ? 1 : static_cast<float>(current.multiplier),
                          static_cast<float>(next.multiplier));
    if (isLast) {
        _view->SetMaxLevel();
    } else {
        _view->SetCountCards(world::ValueOf<world::CountCards>(_shown.manager), current.requiredCards);
    }
    _view->SetVisibleUpgradeBtn(!isLast && _shown.enableUpgrade);
    if (!isLast) {
        SetUpgrade(UpgradePrice(_shown.manager), level);
    }
}

void DetailedManagerGameState::SetUpgrade(const Price& price, int level) {
    const ManagerModel& model = ModelOf(_shown.manager);
    const auto cards =
        std::make_shared<ManagersCardPrice>(model.GetCurrentLevelSpec(level).requiredCards, model.id);
    _view->SetAffordable(_finance.IsEnough(cards) && _finance.IsEnough(price));
    if (level == 0) {
        _view->SetPriceLabel(_texts.Translate("Window/DetailedManagerView/FirstLevelUpgradeBtn"));
    } else {
        _view->AwaitPriceLabel(_finance.GetLabel(price));
    }
}

// Without the cards the player is told only of them. What follows a payment belongs to the town: the window
// may have gone by then.
Promise<economy::Deal> DetailedManagerGameState::TryUpgradeManager() {
    const Entity manager = _shown.manager;
    const ManagerModel& model = ModelOf(manager);
    const ManagersCardPrice needed(model.GetCurrentLevelSpec(LevelOf(manager)).requiredCards, model.id);
    const auto cards = std::make_shared<ManagersCardPrice>(needed);
    const Price price = UpgradePrice(manager);
    if (!_finance.IsEnough(cards)) {
        const Promise<economy::Deal> refusal = _purchases.Buy({.prices = {cards}});
        OfferCards(refusal, needed);
        return refusal;
    }
    const Promise<economy::Deal> deal = _purchases.Buy(
        {.prices = {cards, price}, .give = [this, manager, price] { RaiseLevel(manager, price); }});
    deal.Then(_town, [this, manager](economy::Deal how) {
        if (how == economy::Deal::Done) {
            ShowUpgrade(manager);
        }
    });
    return deal;
}

// For real money only after he has seen what they cost in gems.
Promise<> DetailedManagerGameState::OfferCards(Promise<economy::Deal> refusal, ManagersCardPrice missing) {
    co_await refusal;
    co_await _clock.Frames(1);
    _offers.TryGenerateOneTimeOffer(missing);
}

void DetailedManagerGameState::RaiseLevel(Entity manager, const Price& price) {
    world::Manager raised = manager.Get<world::Manager>();
    ++raised.level;
    _news.managerUpgraded.Raise(raised.id, raised.level, "manager", price);
    _isRaising = true;
    manager.Replace<world::Manager>(raised);
    _isRaising = false;
    economy::IncreaseUpgradeCount(_game);
}

void DetailedManagerGameState::ShowUpgrade(Entity manager) {
    if (HasRequiredLevel(_shown)) {
        GoBack();
    }
    if (LevelOf(manager) > 1) {
        _machine->Enter<UpgradeManagerGameState>(manager);
    }
}

void DetailedManagerGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void DetailedManagerGameState::OnCloseWindow() { _view->Hide(); }
void DetailedManagerGameState::GoBack() { _machine->GoBackFrom(*this); }

}  // namespace managers

template<>
Type Describe<managers::DetailedManagerGameState>() {
    return Class<managers::DetailedManagerGameState>("Managers.DetailedManagerGameState")
        .Needs<Lifetime, world::GameWorld, shell::DefinitionsHolder, Later<states::GameStateMachine>,
               shell::ViewContainer<managers::ManagerDetailedView>, shell::IAssetProvider,
               economy::IFinanceProcessor, economy::IPurchaseTracker, economy::FinanceNews,
               scene::BuildingsViewController, Localisation, Clock, offers::IManagerOffers,
               Later<notices::RewardNoticeController>>();
}
