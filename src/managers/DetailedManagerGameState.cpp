#include "managers/DetailedManagerGameState.h"

#include "economy/IPurchaseTracker.h"
#include "engine/core/Clock.h"
#include "engine/core/OneAtATime.h"
#include "managers/DetailedManagerMediator.h"
#include "managers/ManagerDetailedView.h"
#include "managers/ManagerPromotion.h"
#include "managers/UpgradeManagerFxController.h"
#include "notices/RewardNoticeController.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

namespace managers {

namespace {

constexpr double celebration = 1.3;  // seconds from the last promotion until the window closes
constexpr double doubleTap = .3;     // seconds in which a second tap doesn't close the window yet

const definitions::ManagerModel& ModelOf(Entity manager) {
    return *manager.Get<world::ManagerDefinition>().model;
}
int LevelOf(Entity manager) { return manager.Get<world::Manager>().level; }

bool HasRequiredLevel(const ManagerDetails& details) {
    return details.requiredLevel > 0 && LevelOf(details.manager) >= details.requiredLevel;
}

}  // namespace

void DetailedManagerGameState::OnEnter(ManagerDetails details) {
    _shown = details;
    _promotion.Begin();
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
            _details.Fill(_shown.manager, _shown.enableUpgrade);
        }
    };
    _game.Select<world::Manager>().updated.Subscribe(Visit(), refresh);
    _game.Select<world::Manager>().updated.Subscribe(Visit(), [this](const Change& change) {
        if (change.entity == _shown.manager && !_promotion.IsRaising() && HasRequiredLevel(_shown)) {
            ReturnAfterNews();
        }
    });
    _game.Select<world::CountCards>().updated.Subscribe(Visit(), refresh);
    _game.Select<world::ManagerUpgradePrice>().updated.Subscribe(Visit(), refresh);
    _details.Fill(_shown.manager, _shown.enableUpgrade);
}

// A card that was bought or given is celebrated first.
Promise<> DetailedManagerGameState::ReturnAfterNews() {
    co_await _clock.Frames(1);
    co_await _notices->DequeAll();
    GoBack();
}

// The window stays while there is more to do in it, and the next tap on "Upgrade" works at once. After the
// last upgrade, the second of two quick taps doesn't close it.
Promise<> DetailedManagerGameState::TryUpgradeManager() {
    if (_isDone) {
        GoBack();  // the player has seen enough
        co_return;
    }
    if (co_await _promotion.Buy(_shown.manager) != economy::Deal::Done) {
        co_return;
    }
    _view->Celebrate();
    co_await _clock.Frames(1);  // until the next level has its price
    if (HasRequiredLevel(_shown) || !_promotion.IsAffordable(_shown.manager)) {
        _isDone = true;
        LeaveForFarm();
        co_await _clock.Real(doubleTap);
    }
}

Promise<> DetailedManagerGameState::LeaveForFarm() {
    co_await _clock.Real(celebration);
    ShowOnFarm();
}

// Shows the gain of all new levels together. A manager who can now be hired is welcomed on the farm instead.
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

void DetailedManagerGameState::GoBack() {
    const auto missing = _promotion.TakeMissing();
    _machine->GoBackFrom(*this);
    if (missing) {
        _promotion.OfferCards(*missing);
    }
}

}  // namespace managers

template<>
Type Describe<managers::DetailedManagerGameState>() {
    return Class<managers::DetailedManagerGameState>("Managers.DetailedManagerGameState")
        .Needs<world::GameWorld, Later<states::GameStateMachine>,
               shell::ViewContainer<managers::ManagerDetailedView>, managers::DetailedManagerMediator,
               managers::ManagerPromotion, managers::UpgradeManagerFxController,
               Later<notices::RewardNoticeController>, Clock>();
}
