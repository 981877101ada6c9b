#pragma once

#include "definitions/IReward.h"
#include "engine/core/Promise.h"
#include "quests/ILevelQuests.h"
#include "quests/LevelQuest.h"
#include "world/ILevelStart.h"

#include <memory>
#include <vector>

namespace economy {
class IPurchaseTracker;
class ISaver;
}  // namespace economy

namespace quests {

class QuestBoard;
class QuestRecord;
class QuestTimers;
class TownProgress;

// The quests of the player's town. At most three of them stand on the panel; the next one comes when one is
// collected or runs out of time.
class GlobalQuestController final : public ILevelQuests, public world::ILevelStart {
public:
    GlobalQuestController(Lifetime& scopeLife, world::GameWorld& game, const Localisation& texts,
                          economy::IPurchaseTracker& purchases, economy::ISaver& saver, QuestRecord& record,
                          QuestTimers& timers, QuestBoard& board, TownProgress& progress)
        : life(scopeLife),
          _game(game),
          _texts(texts),
          _purchases(purchases),
          _saver(saver),
          _record(record),
          _timers(timers),
          _board(board),
          _progress(progress) {}

    void AfterSystems() override;
    void InitializeAvailableQuests(int count) override;

    std::vector<Quest*> CurrentQuests() const override;
    Promise<> CollectCompletedReward(Quest& quest) override;
    Promise<> CollectAllCompleted() override;

    void Watch(const definitions::IQuestTrigger& goal, Signal<>& reached) override;

    void UpdateQuestTimer(int questId, float secondsLeft);
    void InterruptQuest(int questId);

    const Quest* LastCompletedQuest() const { return _lastCompletedQuest; }  // null before the first
    void Complete(Quest& quest);                                             // whatever its goal says
    void ResetQuestCount();

    Lifetime& life;

private:
    LevelQuest* Find(const Quest& quest) const;
    void Begin(LevelQuest& quest);
    void Completed(const LevelQuest& quest);
    void Mark(const LevelQuest& quest);
    definitions::RewardList TakeCompleted();
    void Refill();

    world::GameWorld& _game;
    const Localisation& _texts;
    economy::IPurchaseTracker& _purchases;
    economy::ISaver& _saver;
    QuestRecord& _record;
    QuestTimers& _timers;
    QuestBoard& _board;
    TownProgress& _progress;

    std::vector<std::unique_ptr<LevelQuest>> _levelQuests;
    const Quest* _lastCompletedQuest = nullptr;
    std::vector<std::unique_ptr<Goal>> _watched;  // for callers of `Watch`
};

}  // namespace quests
