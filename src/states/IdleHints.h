#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

namespace states {

// What helps a player who seems to be at a loss.
class IHints {
public:
    virtual Promise<bool> ShowGameHint() = 0;  // done when it is over; false when there was nothing to show
    virtual void ShowQuestHint() = 0;

protected:
    ~IHints() = default;
};

// Offers a hint whenever the farm has not been touched for a while, and once in each visit that of the
// quests.
class IdleHints {
public:
    static constexpr float questHintAfter = 30;

    IdleHints(Lifetime& life, Maybe<IHints> hints) : _life(life), _hints(hints) {}

    void Begin(float gameHintAfter);  // a visit; in seconds
    void Touch();
    void Update(float seconds);

private:
    void ShowGameHint();

    Lifetime& _life;
    Maybe<IHints> _hints;
    float _gameHintAfter = 0;
    float _untouched = 0;  // in seconds
    float _sinceHint = 0;  // and also untouched
    bool _isShowing = false;
    bool _wasQuestHintShown = false;
};

}  // namespace states
