#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Color.h"
#include "engine/core/Promise.h"
#include "engine/motion/Ease.h"
#include "engine/stage/Object.h"

class Graphic;

// One movement from where its target stands when it begins to where it shall be.
struct TweenStep {
    Ref<Object> target;
    float duration;
    Ease ease;
    Callback<void(float part)> apply;
};

TweenStep MoveTo(Object& target, Vec2 position, float seconds, Ease ease = Ease::OutQuad);
TweenStep ScaleTo(Object& target, Vec2 scale, float seconds, Ease ease = Ease::OutQuad);
TweenStep TurnTo(Object& target, float degrees, float seconds, Ease ease = Ease::OutQuad);
TweenStep FadeTo(Object& target, float alpha, float seconds, Ease ease = Ease::OutQuad);
TweenStep ColorTo(Graphic& target, Color color, float seconds, Ease ease = Ease::OutQuad);

// Swings around the present scale and comes to rest there. `swings` counts the turns, an elasticity of 0
// never goes back beyond the start.
TweenStep PunchScale(Object& target, Vec2 by, float seconds, int swings = 10, float elasticity = 1);

// Any number; the target is only the owner with which it ends.
TweenStep ChangeValue(Object& owner, float from, float to, float seconds, Callback<void(float)> set,
                      Ease ease = Ease::OutQuad);

// A running movement, or several in an order. It begins with the next update, even if it takes no time, and
// stops by itself, when its object is gone, or by Kill. This is a handle: copy it, keep it, drop it.
//
//     Tween(MoveTo(panel, {0, 40}, .3f, Ease::OutBack));
//     Tween::Sequence(star).Then(ScaleTo(star, {1.2f, 1.2f}, .1f)).Wait(.5f).Call([&] { Ring(); }).Loops(3);
class Tween {
public:
    enum class Loop { Restart, BackAndForth };

    Tween() = default;
    explicit Tween(TweenStep step);
    static Tween Sequence(Object& owner);  // which ends with its owner; a dead target ends only its step

    // Calls once after that many seconds.
    static Tween Delay(Object& owner, float seconds, Callback<void()> call) {
        return Sequence(owner).Wait(seconds).Call(std::move(call));
    }

    // Added to a sequence before its first update.
    Tween& Then(TweenStep step);  // after all before it
    Tween& With(TweenStep step);  // together with the step before it
    Tween& Wait(float seconds);
    Tween& Call(Callback<void()> call);

    Tween& Loops(int count, Loop loop = Loop::Restart);  // -1 goes on for ever
    Tween& Eased(Ease ease);                             // of the whole
    Tween& InRealTime();                                 // not slowed or stopped with the game
    Tween& OnEnd(Callback<void()> call);                 // at its own end only, never after a kill

    // Done at its own end, cancelled by a kill or with its target. Without a tween it is done at once.
    Promise<> Finished() const;

    bool Running() const;
    void Kill();      // stays where it is; nobody hears of an end
    void Complete();  // jumps to the end of its last round, calls and ends

private:
    class State;

    Ref<State> _state;

    friend bool KillTweens(Object& target);
};

// All whose first target this is. False when there were none.
bool KillTweens(Object& target);
