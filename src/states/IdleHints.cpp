#include "states/IdleHints.h"

namespace states {

void IdleHints::Begin(bool isFirstTown) {
    _gameHintAfter = isFirstTown ? hintInFirstTownAfter : hintAfter;
    _wasQuestHintShown = false;
    Touch();
}

void IdleHints::Touch() { _untouched = _sinceHint = 0; }

void IdleHints::Update(float seconds) {
    if (!_hints || _isShowing) {
        return;
    }
    _untouched += seconds;
    _sinceHint += seconds;
    if (_untouched >= questHintAfter && !_wasQuestHintShown) {
        _wasQuestHintShown = true;
        _sinceHint = 0;
        _hints->ShowQuestHint();
    } else if (_sinceHint >= _gameHintAfter) {
        ShowGameHint();
    }
}

void IdleHints::ShowGameHint() {
    _isShowing = true;
    const Promise<bool> hint = _hints->ShowGameHint(_untouched >= movesViewAfter);
    hint.Finally(_life, [this, hint] {
        _isShowing = false;
        _sinceHint = 0;
        if (hint.Done() && hint.Value()) {
            Touch();
        }
    });
}

}  // namespace states

template<>
Type Describe<states::IdleHints>() {
    return Class<states::IdleHints>("States.IdleHints").Needs<Lifetime, Maybe<tutorial::IHints>>();
}
