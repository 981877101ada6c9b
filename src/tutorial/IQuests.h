#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

namespace definitions {
struct IQuestTrigger;
}

namespace tutorial {

// What the tutorial wants of the quests.
class IQuests {
public:
    virtual Promise<> InitializeAvailableQuests(int count) = 0;  // on the panel, at most so many

    // Tells when such a goal is reached, though no quest has it.
    virtual void Watch(const definitions::IQuestTrigger& goal, Signal<>& reached) = 0;

    virtual void ShowQuestHint() = 0;  // to a player who has been idle for long

protected:
    ~IQuests() = default;
};

}  // namespace tutorial
