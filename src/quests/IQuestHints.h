#pragma once

class Lifetime;

namespace quests {

class Quest;

// Shows a player who has been idle for long how to go on with a quest.
class IQuestHints {
public:
    virtual void ShowHelper(Lifetime& hint, Quest& quest) = 0;  // as long as that lives

protected:
    ~IQuestHints() = default;
};

}  // namespace quests
