#pragma once

class Lifetime;

namespace quests {

// Shows a player who has been idle for a while how to go on with the first quest.
class IQuestHints {
public:
    virtual void ShowHelper(Lifetime& hint) = 0;  // as long as `hint` lives

protected:
    ~IQuestHints() = default;
};

}  // namespace quests
