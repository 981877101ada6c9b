#pragma once

#include "engine/core/Signal.h"

#include <string>

namespace definitions {
struct Quest;
}

namespace quests {

struct QuestProgress {
    std::string current;
    std::string target;
    float fill = 0;  // 1 when the goal is reached
};

// A quest of the player's town. It is completed at most once, and never after it was interrupted.
class Quest {
public:
    virtual ~Quest() = default;

    virtual const definitions::Quest& Model() const = 0;
    virtual std::string Title() const = 0;
    virtual std::string Description() const = 0;

    virtual bool IsCompleted() const = 0;  // its reward may still wait
    virtual bool IsInterrupted() const = 0;
    virtual const QuestProgress& Progress() const = 0;

    Signal<const QuestProgress&> progressed;
    Signal<> completed;
};

}  // namespace quests
