#include "quests/GlobalQuestController.h"

#include "chests/OneGift.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ISaver.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "quests/QuestBoard.h"
#include "quests/QuestRecord.h"
#include "quests/QuestTimers.h"
#include "quests/TownProgress.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

#include <fmt/format.h>

#include <algorithm>

namespace quests {

using economy::Deal;

namespace {

void Log(const std::string& text) { LogInfo("[GlobalQuestController] " + text); }

}  // namespace

void GlobalQuestController::AfterSystems() {
    for (const definitions::Quest& model : _record.QuestsOfTown()) {
        _levelQuests.push_back(std::make_unique<LevelQuest>(model, _game, _texts));
    }
    // Some saved towns know only that the tutorial was passed.
    if (_game.Has<world::TutorialPassed>()) {
        _game.Set<world::QuestUnlocked>(true);
        _game.Set<world::QuestAvailableShow>(true);
    }
    _board.Open();
    Refill();
}

// Fills the free places with the next quests at once.
void GlobalQuestController::Refill() {
    if (_game.Has<world::QuestUnlocked>()) {
        InitializeAvailableQuests(QuestBoard::size);
    } else {
        _progress.UpdateNextCityAvailability();
    }
}

void GlobalQuestController::InitializeAvailableQuests(int count) {
    std::vector<LevelQuest*> available;
    for (const auto& quest : _levelQuests) {
        if (!_record.IsOver(quest->Model().id)) {
            available.push_back(quest.get());
        }
    }
    _progress.Show();
    _board.ShowAllDone(available.empty());
    for (const LevelQuest* quest : available) {
        questAvailable.Raise(*quest);
    }
    const auto places = std::min<std::size_t>(static_cast<std::size_t>(std::max(count, 0)), QuestBoard::size);
    available.resize(std::min(available.size(), places));
    for (LevelQuest* quest : available) {
        if (!quest->IsStarted()) {
            Begin(*quest);
        }
    }
    _board.HideEmptyPlaces();
    _progress.UpdateNextCityAvailability();
}

void GlobalQuestController::Begin(LevelQuest& quest) {
    Log(fmt::format("Initialize Quest Id = {}", quest.Model().id));
    questStarted.Raise(quest);
    quest.completed.Subscribe(life, [this, &quest] { Completed(quest); });
    quest.Start();
    if (quest.Model().durationTime > 0 && !quest.IsCompleted()) {
        _timers.Start(quest.Model());
    }
    _board.Put(quest);
}

// Its reward waits until the player takes it.
void GlobalQuestController::Completed(const LevelQuest& quest) {
    _timers.Stop(quest.Model().id);
    _record.Finish(quest.Model());
    _lastCompletedQuest = &quest;
    questCompleted.Raise(quest);
}

Promise<> GlobalQuestController::CollectCompletedReward(Quest& quest) {
    const LevelQuest* const own = Find(quest);
    if (!own || !own->IsCompleted() || _record.IsOver(own->Model().id)) {
        co_return;
    }
    using enum definitions::RewardViewOptions;
    const bool isSeenFlying = QuestBoard::FliesToCounter(own->Model().reward.get());
    const Promise<Deal> grant =
        _purchases.Grant({.reward = own->Model().reward,
                          .mark = [this, own] { Mark(*own); },
                          .takeBack = [this] { _record.PutBack(); },
                          .options = isSeenFlying ? ShowAds | DisableNotify : ShowAds});
    if (!_record.IsOver(own->Model().id)) {
        co_return;  // nothing could be given, so the reward still waits
    }
    _board.Collect(*own);
    co_await Any(grant);
    _progress.Show();
    Refill();
}

// The rewards may complete another quest, such as one for a number of cards.
Promise<> GlobalQuestController::CollectAllCompleted() {
    auto oneSave = _saver.HoldSaves();
    for (definitions::RewardList rewards = TakeCompleted(); !rewards.empty(); rewards = TakeCompleted()) {
        const Promise<Deal> seen = _purchases.Grant({.reward = chests::OneGift(std::move(rewards))});
        oneSave.reset();
        co_await seen;
        oneSave = _saver.HoldSaves();
    }
}

// Also takes quests that come to a freed place and are completed at once.
definitions::RewardList GlobalQuestController::TakeCompleted() {
    definitions::RewardList rewards;
    const auto next = [this] {
        const std::vector<LevelQuest*> quests = _board.Quests();
        const auto found = std::ranges::find_if(quests, &LevelQuest::IsCompleted);
        return found == quests.end() ? nullptr : *found;
    };
    while (const LevelQuest* quest = next()) {
        Mark(*quest);
        _board.TakeAway(*quest);
        Refill();
        if (quest->Model().reward) {
            rewards.push_back(quest->Model().reward);
        }
    }
    return rewards;
}

void GlobalQuestController::Mark(const LevelQuest& quest) {
    _record.Collect(quest.Model());
    if (_record.IsInThematicEvent()) {
        rankProgressed.Raise(_record.EventId(), _record.Rank());
    }
    prizeTaken.Raise(quest);
}

// The quest's time has run out.
void GlobalQuestController::InterruptQuest(int questId) {
    LevelQuest* quest = _board.Find(questId);
    if (quest && quest->IsCompleted()) {
        Log(fmt::format("Interrupted quest Id = {} ALREADY has been completed!", questId));
        return;  // the player keeps what they have earned
    }
    _record.Expire(questId);
    if (!quest) {
        Log(fmt::format("Interrupted quest Id = {} is NULL!", questId));
        return;
    }
    quest->Interrupt();
    _board.Expire(*quest);
    Log(fmt::format("Quest Id = {} has been INTERRUPTED!", questId));
    _saver.Save(false);
    Refill();
}

void GlobalQuestController::UpdateQuestTimer(int questId, float secondsLeft) {
    _board.SetTimer(questId, secondsLeft);
}

std::vector<Quest*> GlobalQuestController::CurrentQuests() const {
    const std::vector<LevelQuest*> quests = _board.Quests();
    return {quests.begin(), quests.end()};
}

LevelQuest* GlobalQuestController::Find(const Quest& quest) const {
    const auto found =
        std::ranges::find(_levelQuests, &quest, [](const auto& own) -> const Quest* { return own.get(); });
    return found == _levelQuests.end() ? nullptr : found->get();
}

void GlobalQuestController::Complete(Quest& quest) {
    if (LevelQuest* own = Find(quest)) {
        own->Complete();
    }
}

void GlobalQuestController::ResetQuestCount() {
    _record.Clear();
    _progress.UpdateNextCityAvailability();
}

void GlobalQuestController::Watch(const definitions::IQuestTrigger& goal, Signal<>& reached) {
    Goal& watched = *_watched.emplace_back(std::make_unique<Goal>(goal, _game));
    watched.reached.Subscribe(life, [&reached] { reached.Raise(); });
    watched.Start();
}

}  // namespace quests

template<>
Type Describe<quests::GlobalQuestController>() {
    using namespace quests;
    return Class<GlobalQuestController>("Quests.GlobalQuestController")
        .Is<ILevelQuests, world::ILevelStart>()
        .Needs<Lifetime, world::GameWorld, Localisation, economy::IPurchaseTracker, economy::ISaver,
               QuestRecord, QuestTimers, QuestBoard, TownProgress>();
}
