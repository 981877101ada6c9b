#include "managers/BuildingManagersGameState.h"

#include "economy/BuildingParamController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/OneAtATime.h"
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

// In seconds. The light that the tutorial throws on the button fades meanwhile.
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
    const std::string_view kind = NameOf(manager.Get<world::ManagerModel>().model->cardType);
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
    const auto* automation = building.Try<world::AutomationManager>();
    const Entity manager = automation ? GetManagerEntity(_game, automation->id) : Entity();
    const definitions::BaseBuildingModel& model = *building.Get<world::BuildingModel>().model;
    _accents.PlaySound(model.soundName);
    _card = {};
    _cards.Clear();
    ShowBuilding(model);
    ShowAutomationManager(manager);
    _cards.ShowOthers(building);
    if (std::exchange(_hiresAfterUpgrade, false) && _machine->IsGoingBack() && manager.Alive() &&
        CanHire(manager) && _finance.IsEnough(_price)) {
        Hire();
    }
}

void BuildingManagersGameState::ShowBuilding(const definitions::BaseBuildingModel& model) {
    _view->SetTitleText(_texts.Translate(model.nameTerm));
    const definitions::BuildingStepSpec* step = economy::BuildingParamController::GetStepSpec(
        model, _building.Get<world::BuildingConfig>().upgradeCount);
    const auto* managers = _building.Try<world::ManagerMultiplierIncome>();
    _view->SetTotalIncome(step ? step->multiplier + (managers ? managers->currentValue : 0) : 0);
}

bool BuildingManagersGameState::CanHire(Entity manager) const {
    return manager.Get<world::Manager>().level >= RequiredLevel(_building) &&
           !_building.Has<world::Automation>();
}

void BuildingManagersGameState::ShowAutomationManager(Entity manager) {
    _view->SetAvailablePurchaseBtn(manager.Alive());
    if (!manager.Alive()) {
        LogError("Dont has AutomationManager component");
        return;
    }
    _card = _cards.ShowAutomationManager(manager);
    if (_card && manager.Get<world::Manager>().level < RequiredLevel(_building)) {
        _card->SetOpened(false);
    }
    ShowHireButton(manager);
}

// What the button says, hire or upgrade, and whether it is grey because there aren't enough coins.
void BuildingManagersGameState::ShowHireButton(Entity manager) {
    const int level = manager.Get<world::Manager>().level;
    const int required = RequiredLevel(_building);
    _view->SetAutomationTypeText(_texts.Translate(TermFor(manager, "Automation")));
    _view->purchaseAutomationManagerClicked.Subscribe(Visit(), [this] { Press(); });
    _view->SetAutomationButtonInteractability(true);
    if (CanHire(manager)) {
        const auto update = [this](bool isEnough) { _view->SetAutomationButtonInteractability(isEnough); };
        _view->SetAutomationManagerText(_texts.Translate(TermFor(manager, "HireToAutomate")));
        _view->AwaitPriceAutomationManager(_finance.GetLabel(_price));
        update(_finance.IsEnough(_price));
        _finance.SubscribeEnoughChanged(Visit(), _price, update);  // the farms go on earning meanwhile
        _view->SetAffordable(true);
        return;
    }
    _view->SetAffordable(economy::CanUpgrade(_finance, manager));
    _view->SetPriceAutomationManager(_texts.Translate("Shop/upgrade"));
    _view->SetAutomationManagerText(
        level < required ? _texts.Translate(TermFor(manager, "UpgradeToHire"), {std::to_string(required)})
                         : _texts.Translate(TermFor(manager, "Automating")));
}

// What the button does depends on how things are when it is pressed.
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
    const economy::Deal deal =
        co_await _purchases.Buy({.prices = {_price},
                                 .give = [building = _building] { building.Set<world::Automation>(true); }});
    if (deal == economy::Deal::Done) {
        Welcome();
    } else {
        _view->SetAutomationButtonInteractability(_finance.IsEnough(_price));
    }
}

// His card first, then the farm that he runs from now on.
Promise<> BuildingManagersGameState::Welcome() {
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

void BuildingManagersGameState::OnShowWindow(bool) { _view->Show(shell::UIShowFlags::BringToFront); }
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
