#pragma once

class Lifetime;

namespace quests {

// Shows a player who has been idle for long how to go on with his first quest.
class IQuestHints {
public:
    virtual void ShowHelper(Lifetime& hint) = 0;  // as long as that lives

protected:
    ~IQuestHints() = default;
};

}  // namespace quests
