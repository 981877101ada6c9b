#include "managers/UpgradeManagerGameState.h"

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/ShopManagerItemView.h"
#include "managers/UpgradeManagerFxController.h"
#include "notices/NoticeRewardScreen.h"
#include "notices/NoticeRewardView.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Queries.h"

namespace managers {

UpgradeManagerGameState::UpgradeManagerGameState(
    world::GameWorld& game, Later<states::GameStateMachine> machine, notices::NoticeRewardScreen& notice,
    ManagersItemViewFactory& cards, UpgradeManagerFxController& effects, const tutorial::ITutorial& tutorial,
    const Localisation& texts)
    : _game(game),
      _machine(machine),
      _notice(notice),
      _cards(cards),
      _effects(effects),
      _tutorial(tutorial),
      _texts(texts) {}

void UpgradeManagerGameState::OnEnter(Entity manager) {
    if (ShowCard(manager)) {
        Celebrate(manager);
    } else {
        _machine->GoBackFrom(*this);
    }
}

bool UpgradeManagerGameState::ShowCard(Entity manager) {
    notices::NoticeRewardView& view = _notice.Begin();
    ShopManagerItemView* const card = _cards.GetManagerView(manager, view.RewardRoot(), true);
    if (!card) {
        return false;
    }
    notices::NoticeRewardScreen::Enlarge(card->Owner());
    card->onClickCard = {};
    _notice.PlayWhenLanded("bought");
    const definitions::ManagerModel& model = *manager.Get<world::ManagerModel>().model;
    const int level = manager.Get<world::Manager>().level;
    const auto factorAt = [&model](int at) {
        return std::to_string(at < 1 ? 1 : model.GetCurrentLevelSpec(at).multiplier);
    };
    const std::string term = TermForCard("Window/UpgradeManager/", model);
    view.SetTitle(_texts.Translate(term + "/Title"));
    view.SetItemName(
        _texts.Translate(term + "/Term", {_texts.Translate("Managers/" + model.id), std::to_string(level)}),
        _texts.Translate("Window/UpgradeManager/Description", {factorAt(level - 1), factorAt(level)}));
    return true;
}

Promise<> UpgradeManagerGameState::Celebrate(Entity manager) {
    co_await _notice.ShowUntilTapped(Visit());
    _notice.Hide();
    if (_tutorial.HasActiveStep()) {
        _machine->Enter<states::CoreGameState>();
        co_return;
    }
    try {
        co_await ShowOnFarm(manager);
    } catch (const std::exception&) {
        LogException(std::current_exception(), "UpgradeManagerGameState");
    }
    _machine->GoBackFrom(*this);
}

Promise<> UpgradeManagerGameState::ShowOnFarm(Entity manager) const {
    const Entity building = GetBuildingEntity(_game, manager.Get<world::ManagerModel>().model->resourceType);
    const auto* income = building.Alive() ? building.Try<world::ManagerMultiplierIncome>() : nullptr;
    if (!income || !building.Has<world::Opened>() || _game.Has<world::SwitchingLevel>()) {
        return {};
    }
    return _effects.ShowManagerUpgradeFarmFx(manager, income->prevValue, income->currentValue);
}

void UpgradeManagerGameState::OnExit() { _notice.Hide(); }

}  // namespace managers

template<>
Type Describe<managers::UpgradeManagerGameState>() {
    return Class<managers::UpgradeManagerGameState>("Managers.UpgradeManagerGameState")
        .Needs<world::GameWorld, Later<states::GameStateMachine>, notices::NoticeRewardScreen,
               managers::ManagersItemViewFactory, managers::UpgradeManagerFxController, tutorial::ITutorial,
               Localisation>();
}
