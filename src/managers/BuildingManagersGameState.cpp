#include "managers/BuildingManagersGameState.h"

#include "economy/BuildingParamController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "managers/BuildingManagersView.h"
#include "managers/DetailedManagerGameState.h"
#include "managers/ShopManagerItemView.h"
#include "managers/StaffCards.h"
#include "scene/BuildingManagerView.h"
#include "scene/BuildingView.h"
#include "shell/FarmSoundAccentController.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"
#include "world/Visuals.h"

namespace managers {

namespace {

// In seconds. Meanwhile the tutorial's light on the button fades.
constexpr double buttonStays = .2;
constexpr double welcome = 1.2;  // until the card has turned over

definitions::Price AutomationPrice(Entity building) {
    return std::make_shared<definitions::SoftCurrencyPrice>(
        world::ValueOf<world::ManagerAutomationLevelPrice>(building));
}

int RequiredLevel(Entity building) {
    const auto* automation = building.Try<world::AutomationManager>();
    return automation ? automation->targetLevelForPurchase : 0;
}

std::string TermFor(Entity manager, std::string_view what) {
    const std::string_view kind = NameOf(manager.Get<world::ManagerDefinition>().model->cardType);
    return "Window/BuildingManagerView/" + std::string(what) + "/" + std::string(kind);
}

}  // namespace

void BuildingManagersGameState::ShowManagersOf(Entity building) {
    _machine->Enter<BuildingManagersGameState>(building);
}

void BuildingManagersGameState::OnEnter(Entity building) {
    _building = building;
    _price = AutomationPrice(building);
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    const Entity manager = FirstManager();
    const definitions::BaseBuildingModel& model = *building.Get<world::BuildingDefinition>().model;
    _accents.PlaySound(model.soundName);
    _view->SetTitleText(_texts.Translate(model.nameTerm));
    _cards.Clear();
    _card = manager.Alive() ? _cards.ShowAutomationManager(manager) : nullptr;
    _cards.ShowOthers(building);
    if (!manager.Alive()) {
        LogError("Dont has AutomationManager component");
    }
    Follow(_staff.Begin(Visit()));
    Fill();
    if (std::exchange(_hiresAfterUpgrade, false) && _machine->IsGoingBack() && manager.Alive() &&
        CanHire(manager) && _finance.IsEnough(_price)) {
        Hire();
    }
}

Entity BuildingManagersGameState::FirstManager() const {
    const auto* automation = _building.Try<world::AutomationManager>();
    return automation ? GetManagerEntity(_game, automation->id) : Entity();
}

// Watches the building as well, because new cards change its income a moment later.
void BuildingManagersGameState::Follow(Lifetime& staff) {
    _view->purchaseAutomationManagerClicked.Subscribe(staff, [this] { Press(); });
    _cards.Changed().Subscribe(staff, [this] { Fill(); });
    _game.Select<world::ManagerUpgradePrice>().updated.Subscribe(staff, [this](const Change&) { Fill(); });
    _game.Select<world::ManagerMultiplierIncome>().updated.Subscribe(staff, [this](const Change& change) {
        if (change.entity == _building) {
            Fill();
        }
    });
}

void BuildingManagersGameState::Fill() {
    const auto* bonus = _building.Try<world::ManagerMultiplierIncome>();
    _view->SetTotalIncome(bonus ? bonus->currentValue : 1);
    _cards.Update();
    const Entity manager = FirstManager();
    _view->SetAvailablePurchaseBtn(manager.Alive());
    if (manager.Alive()) {
        if (_card && manager.Get<world::Manager>().level < RequiredLevel(_building)) {
            _card->SetOpened(false);
        }
        ShowHireButton(manager);
    }
}

bool BuildingManagersGameState::CanHire(Entity manager) const {
    return manager.Get<world::Manager>().level >= RequiredLevel(_building) &&
           !_building.Has<world::Automation>();
}

// The button says hire or upgrade, and is grey while the player can't pay for it.
void BuildingManagersGameState::ShowHireButton(Entity manager) {
    const int level = manager.Get<world::Manager>().level;
    const int required = RequiredLevel(_building);
    Lifetime& offer = _offer.Begin(_staff.Life());  // the farms go on earning meanwhile
    _view->SetAutomationTypeText(_texts.Translate(TermFor(manager, "Automation")));
    _view->SetAutomationButtonInteractability(true);
    if (CanHire(manager)) {
        const auto update = [this](bool isEnough) { _view->SetAutomationButtonInteractability(isEnough); };
        _view->SetAutomationManagerText(_texts.Translate(TermFor(manager, "HireToAutomate")));
        _view->AwaitPriceAutomationManager(_finance.GetLabel(_price));
        update(_finance.IsEnough(_price));
        _finance.SubscribeEnoughChanged(offer, _price, update);
        _view->SetAffordable(true);
        return;
    }
    const auto update = [this, manager](bool) {
        _view->SetAffordable(economy::CanUpgrade(_finance, manager));
    };
    update(true);
    _finance.SubscribeEnoughChanged(offer, economy::UpgradePriceOf(manager), update);
    _view->SetPriceAutomationManager(_texts.Translate("Shop/upgrade"));
    _view->SetAutomationManagerText(
        level < required ? _texts.Translate(TermFor(manager, "UpgradeToHire"), {std::to_string(required)})
                         : _texts.Translate(TermFor(manager, "Automating")));
}

// Hires the manager if that is possible by now, or else leads to the upgrade.
void BuildingManagersGameState::Press() {
    const Entity manager = GetManagerEntity(_game, _building.Get<world::AutomationManager>().id);
    if (CanHire(manager)) {
        Hire();
        return;
    }
    const int required = RequiredLevel(_building);
    _hiresAfterUpgrade = manager.Get<world::Manager>().level < required;
    _machine->Enter<DetailedManagerGameState>(DetailedManagerGameState::Payload{
        .manager = manager, .enableUpgrade = true, .requiredLevel = _hiresAfterUpgrade ? required : 0});
}

Promise<> BuildingManagersGameState::Hire() {
    _view->SetAutomationButtonInteractability(false);
    const economy::Deal deal = co_await _purchases.Buy(
        {.prices = {_price}, .give = [building = _building] { building.Set<world::Automation>(true); }});
    if (deal == economy::Deal::Done) {
        Welcome();
    } else {
        _view->SetAutomationButtonInteractability(_finance.IsEnough(_price));
    }
}

// Celebrates on the manager's card first, then at the farm.
Promise<> BuildingManagersGameState::Welcome() {
    _staff.End();
    _view->SetAutomationButtonInteractability(false);
    const Entity manager = GetManagerEntity(_game, _building.Get<world::AutomationManager>().id);
    _view->SetAutomationManagerText(_texts.Translate(TermFor(manager, "Automating")));
    if (_card) {
        _card->Celebrate();
        _view->Celebrate();
    }
    co_await _clock.Real(buttonStays);
    _view->SetAvailablePurchaseBtn(false);
    co_await _clock.Real(welcome - buttonStays);
    if (const auto* farm = _building.Try<world::BuildingViewRef>()) {
        farm->buildingView->ManagerView().WelcomeManager();
    }
    GoBack();
}

void BuildingManagersGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void BuildingManagersGameState::OnCloseWindow() { _view->Hide(); }
void BuildingManagersGameState::GoBack() { _machine->GoBackFrom(*this); }

}  // namespace managers

template<>
Type Describe<managers::BuildingManagersGameState>() {
    return Class<managers::BuildingManagersGameState>("Managers.BuildingManagersGameState")
        .Is<states::IGameState, managers::IManagersScreen>()
        .Needs<world::GameWorld, Later<states::GameStateMachine>,
               shell::ViewContainer<managers::BuildingManagersView>, managers::StaffCards,
               economy::IFinanceProcessor, economy::IPurchaseTracker, shell::FarmSoundAccentController,
               Localisation, Clock>();
}
