#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "tutorial/IHints.h"

namespace states {

// Lets the helping hand point at something whenever the farm has not been touched for a while, and at a quest
// once in each visit.
class IdleHints {
public:
    // After how long the helping hand appears when the player does nothing, in seconds; a beginner sees it
    // sooner.
    static constexpr float hintAfter = 10;
    static constexpr float hintInFirstTownAfter = 1;
    static constexpr float questHintAfter = 30;  // the hand points at a quest
    static constexpr float movesViewAfter = 30;  // before that the player may be looking at something

    IdleHints(Lifetime& life, Maybe<tutorial::IHints> hints) : _life(life), _hints(hints) {}

    void Begin(bool isFirstTown);  // a visit
    void Touch();
    void Update(float seconds);

private:
    void ShowGameHint();

    Lifetime& _life;
    Maybe<tutorial::IHints> _hints;
    float _gameHintAfter = 0;
    float _untouched = 0;  // in seconds
    float _sinceHint = 0;  // or since the last touch
    bool _isShowing = false;
    bool _wasQuestHintShown = false;
};

}  // namespace states
