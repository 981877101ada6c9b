#include "managers/DetailedManagerGameState.h"

#include "economy/FinanceNews.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Clock.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Localisation.h"
#include "managers/ManagerDetailedView.h"
#include "managers/UpgradeManagerFxController.h"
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

constexpr double celebration = 1.3;  // seconds

const ManagerModel& ModelOf(Entity manager) { return *manager.Get<world::ManagerModel>().model; }
int LevelOf(Entity manager) { return manager.Get<world::Manager>().level; }

bool HasRequiredLevel(const ManagerDetails& details) {
    return details.requiredLevel > 0 && LevelOf(details.manager) >= details.requiredLevel;
}

}  // namespace

DetailedManagerGameState::DetailedManagerGameState(
    world::GameWorld& game, const shell::DefinitionsHolder& definitions,
    Later<states::GameStateMachine> machine, shell::ViewContainer<ManagerDetailedView> view,
    shell::IAssetProvider& assets, economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
    economy::FinanceNews& news, scene::BuildingsViewController& buildings, const Localisation& texts,
    Clock& clock, offers::IManagerOffers& offers, Later<notices::RewardNoticeController> notices,
    UpgradeManagerFxController& effects)
    : _game(game),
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
      _notices(notices),
      _effects(effects) {}

void DetailedManagerGameState::OnEnter(ManagerDetails details) {
    _shown = details;
    _missing.reset();
    _isDone = false;
    _factorBefore = FactorOf(details.manager);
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
    const bool isLast = model.IsLastLevel(level);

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
        SetUpgrade(economy::UpgradePriceOf(_shown.manager), level);
    }
}

void DetailedManagerGameState::SetUpgrade(const Price& price, int level) {
    _view->SetAffordable(economy::CanUpgrade(_finance, _shown.manager));
    if (level == 0) {
        _view->SetPriceLabel(_texts.Translate("Window/DetailedManagerView/FirstLevelUpgradeBtn"));
    } else {
        _view->AwaitPriceLabel(_finance.GetLabel(price));
    }
}

// Without the cards the player is told only of them.
Promise<economy::Deal> DetailedManagerGameState::TryUpgradeManager() {
    const Entity manager = _shown.manager;
    if (_isDone) {
        GoBack();  // he has seen enough of the last one
        return economy::Deal::Refused;
    }
    const ManagerModel& model = ModelOf(manager);
    const ManagersCardPrice needed(model.GetCurrentLevelSpec(LevelOf(manager)).requiredCards, model.id);
    const auto cards = std::make_shared<ManagersCardPrice>(needed);
    const Price price = economy::UpgradePriceOf(manager);
    if (!_finance.IsEnough(cards)) {
        _missing = needed;
        return _purchases.Buy({.prices = {cards}});
    }
    const Promise<economy::Deal> deal = _purchases.Buy(
        {.prices = {cards, price}, .give = [this, manager, price] { RaiseLevel(manager, price); }});
    deal.Then(Visit(), [this](economy::Deal how) {
        if (how == economy::Deal::Done) {
            Celebrate();
        }
    });
    return deal;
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

// The window stays as long as more can be done in it, and the next tap on "Upgrade" goes on at once.
void DetailedManagerGameState::Celebrate() {
    _missing.reset();
    _view->Celebrate();
    if (HasRequiredLevel(_shown) || !economy::CanUpgrade(_finance, _shown.manager)) {
        _isDone = true;
        LeaveForFarm();
    }
}

Promise<> DetailedManagerGameState::LeaveForFarm() {
    co_await _clock.Real(celebration);
    ShowOnFarm();
}

// All levels at once. Whoever only waits to be hired is welcomed there soon.
void DetailedManagerGameState::ShowOnFarm() {
    GoBack();
    if (!HasRequiredLevel(_shown)) {
        _effects.ShowManagerUpgradeFarmFx(_shown.manager, _factorBefore, FactorOf(_shown.manager));
    }
}

float DetailedManagerGameState::FactorOf(Entity manager) const {
    const Entity building = GetBuildingEntity(_game, ModelOf(manager).resourceType);
    const auto* income = building.Alive() ? building.Try<world::ManagerMultiplierIncome>() : nullptr;
    return income ? income->currentValue : 0;
}

void DetailedManagerGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void DetailedManagerGameState::OnCloseWindow() { _view->Hide(); }

// Cards for real money are only offered to who leaves without those that he lacks.
void DetailedManagerGameState::GoBack() {
    const auto missing = std::exchange(_missing, std::nullopt);
    _machine->GoBackFrom(*this);
    if (missing && !_finance.IsEnough(std::make_shared<ManagersCardPrice>(*missing))) {
        _offers.TryGenerateOneTimeOffer(*missing);
    }
}

}  // namespace managers

template<>
Type Describe<managers::DetailedManagerGameState>() {
    return Class<managers::DetailedManagerGameState>("Managers.DetailedManagerGameState")
        .Needs<world::GameWorld, shell::DefinitionsHolder, Later<states::GameStateMachine>,
               shell::ViewContainer<managers::ManagerDetailedView>, shell::IAssetProvider,
               economy::IFinanceProcessor, economy::IPurchaseTracker, economy::FinanceNews,
               scene::BuildingsViewController, Localisation, Clock, offers::IManagerOffers,
               Later<notices::RewardNoticeController>, managers::UpgradeManagerFxController>();
}
