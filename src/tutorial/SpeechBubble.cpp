#include "tutorial/SpeechBubble.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

namespace tutorial {

namespace {

constexpr float hintAfter = 2;     // seconds until "tap to continue" appears below a dialogue
constexpr float hintFades = .5f;   // seconds in which it appears
constexpr float grows = .25f;      // seconds in which a speech bubble opens
constexpr int lettersPerTick = 3;  // of the typing sound

}  // namespace

void SpeechBubble::Visit(Fields& f) {
    f("bubbleText", _bubbleText)("button", _button)("tapToContinue", _tapToContinue);
}

void SpeechBubble::Created() {
    _button->clicked.Subscribe(life, [this] { Tapped(); });
}

Promise<> SpeechBubble::Say(Lifetime&, Speech what) {
    Expect(!what.terms.empty(), "A speech bubble has something to say.");
    Appear(what);
    for (const std::string& term : what.terms) {
        co_await Write(term);
        while (what.tapToContinue) {
            _tap = {};
            co_await _tap.Get();
            if (!what.tapDelay || _shownFor >= minDelayForAllowTap) {
                break;
            }
        }
    }
}

void SpeechBubble::Appear(const Speech& what) {
    _shownFor = 0;
    if (!Owner().ActiveSelf()) {
        Owner().SetActive(true);
        Owner().scale = {.7f, .7f};
        Tween(ScaleTo(Owner(), {1, 1}, grows, Ease::OutBack));
    }
    Object& hint = _tapToContinue->Owner();
    KillTweens(hint);
    hint.SetActive(what.tapToContinue);
    hint.alpha = 0;
    Tween::Sequence(hint).Wait(what.tapDelay ? hintAfter : 0).Then(FadeTo(hint, 1, hintFades));
}

void SpeechBubble::HideBubble() {
    _writing.Kill();
    Owner().SetActive(false);
}

Promise<> SpeechBubble::Write(const std::string& term) {
    Label& text = *_bubbleText;
    text.SetTerm(term);
    text.letters = _ticks = 0;
    const int count = text.LetterCount();
    const auto write = [this](float letters) {
        _bubbleText->letters = static_cast<int>(letters);
        if (_bubbleText->letters / lettersPerTick > _ticks) {
            _ticks = _bubbleText->letters / lettersPerTick;
            ticked.Raise();
        }
    };
    _writing.Kill();
    _writing = Tween(ChangeValue(text.Owner(), 0, static_cast<float>(count),
                                 static_cast<float>(count) / lettersPerSecond, write, Ease::Linear));
    _writing.OnEnd([this] {
        _bubbleText->letters = -1;
        isWriting.Raise(false);
    });
    isWriting.Raise(true);
    return _writing.Finished();
}

// The first tap brings all of the text, the next one is an answer.
void SpeechBubble::Tapped() {
    if (_writing.Running()) {
        _writing.Complete();
    } else {
        Deferred<> tap = std::move(_tap);
        tap.Complete();
    }
}

void SpeechBubble::MoveTo(Vec2 center) {
    Owner().place = {.lower = {}, .upper = {}, .position = center, .size = Owner().place.size};
}

}  // namespace tutorial
