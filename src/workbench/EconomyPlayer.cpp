#include "workbench/EconomyPlayer.h"

#include "chests/ChestContents.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/LevelsService.h"
#include "engine/core/Scope.h"
#include "quests/ILevelQuests.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <utility>

using namespace workbench;
using namespace world;
using definitions::Reward;

EconomyPlayer::EconomyPlayer(Scope& level, const Luggage& luggage, IRandom& luck, ShoppingHabit habit)
    : _game(level.Get<GameWorld>()),
      _definitions(level.Get<shell::DefinitionsHolder>()),
      _finance(level.Get<economy::IFinanceProcessor>()),
      _luck(luck),
      _shopper(level, habit) {
    const definitions::LevelModel& town = *level.Get<economy::LevelsService>().Level();
    _questsNeeded = town.countCompletedQuestsToNextLevel;
    for (const definitions::Quest& quest : town.globalQuests) {
        _quests.push_back(std::make_unique<Quest>(quest, *quest.questTrigger, _game));
    }
    _game.Replace<PieCurrency>(luggage.pies);
    for (const auto& [id, cards] : luggage.managers) {
        const Entity manager = GetManagerEntity(_game, id);
        manager.Replace<Manager>(id, cards.level, manager.Get<Manager>().contentFilterTypes);
        manager.Replace<CountCards>(cards.count);
    }
}

Luggage EconomyPlayer::Pack() const {
    Luggage luggage{.managers = {}, .pies = world::ValueOf<PieCurrency>(_game)};
    for (const Entity manager : _game.Select(All<Manager, CountCards>())) {
        luggage.managers[manager.Get<Manager>().id] = {manager.Get<Manager>().level,
                                                       manager.Get<CountCards>().value};
    }
    return luggage;
}

// The player buys one thing a second at most.
void EconomyPlayer::Play(double seconds) {
    _now += seconds;
    if (_now < _nextPurchase) {
        return;
    }
    _nextPurchase = _now + 1;
    _shopper.TapWhatIsReady();
    std::vector<const definitions::Quest*> quests;
    for (const Quest* quest : ShownQuests()) {
        quests.push_back(&quest->model);
    }
    if (const auto bought = _shopper.Buy(quests)) {
        _purchases.push_back({*bought, _now});
    }
    CheckQuests();
}

std::vector<EconomyPlayer::Quest*> EconomyPlayer::ShownQuests() {
    std::vector<Quest*> shown;
    for (const auto& quest : _quests) {
        if (!quest->done && shown.size() < quests::ILevelQuests::placesOnPanel) {
            shown.push_back(quest.get());
        }
    }
    return shown;
}

void EconomyPlayer::CheckQuests() {
    for (Quest* quest : ShownQuests()) {
        if (!std::exchange(quest->started, true)) {
            quest->goal.reached.Subscribe(quest->life, [quest] { quest->reached = true; });
            quest->goal.Start();
        }
        if (quest->reached) {
            quest->done = true;
            _questsDone += quest->model.durationTime <= 0;
            Grant(quest->model.reward);
        }
    }
}

void EconomyPlayer::Grant(const Reward& reward) {
    if (const auto* chest = dynamic_cast<const definitions::ChestReward*>(reward.get())) {
        for (const Reward& one : chests::GetRewards(*chest, {_game, _definitions, _luck})) {
            Grant(one);
        }
    } else if (reward) {
        _finance.Process(reward, definitions::RewardViewOptions::DisableNotify);
    }
}
