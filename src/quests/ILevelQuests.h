#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <string>
#include <vector>

namespace definitions {
struct IQuestTrigger;
}

namespace quests {

class Quest;

// What other classes need from the quests of a town.
class ILevelQuests {
public:
    static constexpr int placesOnPanel = 3;  // quests that the player sees at once

    virtual std::vector<Quest*> CurrentQuests() const = 0;  // on the panel, from the left

    // Only for a completed quest, and only once. Done when the player has seen what they got.
    virtual Promise<> CollectCompletedReward(Quest& quest) = 0;

    // Collects all completed quests, for a player who leaves the town for good. The player has the rewards
    // when the call returns, and has seen them when the promise is done.
    virtual Promise<> CollectAllCompleted() = 0;

    virtual void InitializeAvailableQuests(int count) = 0;  // fills the panel up to `count` quests

    // Tells when the goal is reached, even if no quest asks for it.
    virtual void Watch(const definitions::IQuestTrigger& goal, Signal<>& reached) = 0;

    // For statistics.
    Signal<const Quest&> questAvailable;  // also those that have no place on the panel yet
    Signal<const Quest&> questStarted;
    Signal<const Quest&> questCompleted;
    Signal<const Quest&> prizeTaken;                 // before the reward is given
    Signal<const std::string&, int> rankProgressed;  // an event's id and the rank in it

protected:
    ~ILevelQuests() = default;
};

}  // namespace quests
