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

// What others want of the quests of a town.
class ILevelQuests {
public:
    static constexpr int placesOnPanel = 3;  // so many quests the player sees at once

    virtual std::vector<Quest*> CurrentQuests() const = 0;  // on the panel, from the left

    // Only of one that is completed, and only once. Done when the player has seen what he got.
    virtual Promise<> CollectCompletedReward(Quest& quest) = 0;

    // All that are completed, for a player who leaves the town for good. He has what they bring when this
    // returns, and has seen it when it is done.
    virtual Promise<> CollectAllCompleted() = 0;

    virtual void InitializeAvailableQuests(int count) = 0;  // on the panel, at most so many

    // Tells when such a goal is reached, though no quest has it.
    virtual void Watch(const definitions::IQuestTrigger& goal, Signal<>& reached) = 0;

    // What statistics hear.
    Signal<const Quest&> questAvailable;  // also of those that have no place on the panel yet
    Signal<const Quest&> questStarted;
    Signal<const Quest&> questCompleted;
    Signal<const Quest&> prizeTaken;                 // before it is paid
    Signal<const std::string&, int> rankProgressed;  // an event's id and the rank in it

protected:
    ~ILevelQuests() = default;
};

}  // namespace quests
