#pragma once

namespace quests {

class Quest;

// Shows a player who has been idle for long how to go on with a quest.
class IQuestHints {
public:
    virtual void ShowHelper(Quest& quest) = 0;

protected:
    ~IQuestHints() = default;
};

}  // namespace quests
