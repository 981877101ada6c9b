#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Color.h"
#include "engine/core/Promise.h"
#include "engine/motion/Ease.h"
#include "engine/stage/Object.h"

class Graphic;

// One movement. It starts from wherever its target stands when the step begins.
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

// Swings around the current scale and comes to rest there. `swings` counts the turns; with an elasticity of 0
// it never goes back beyond the start.
TweenStep PunchScale(Object& target, Vec2 by, float seconds, int swings = 10, float elasticity = 1);

// Changes any number. The owner isn't changed, but the tween ends with it.
TweenStep ChangeValue(Object& owner, float from, float to, float seconds, Callback<void(float)> set,
                      Ease ease = Ease::OutQuad);

// A running movement, or several in order. It begins with the next update, even if it takes no time, and
// stops when it is done, when its object is gone, or by Kill. This is a handle: copy it, keep it, drop it.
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

    // These add to a sequence, before its first update.
    Tween& Then(TweenStep step);  // after all steps before it
    Tween& With(TweenStep step);  // together with the step before it
    Tween& Wait(float seconds);
    Tween& Call(Callback<void()> call);

    Tween& Loops(int count, Loop loop = Loop::Restart);  // -1 goes on for ever
    Tween& Eased(Ease ease);                             // of the whole tween
    Tween& InRealTime();                                 // not slowed or stopped with the game
    Tween& OnEnd(Callback<void()> call);                 // at its own end only, never after a kill

    // Done at its own end, cancelled by a kill or with its target. Without a tween it is done at once.
    Promise<> Finished() const;

    bool Running() const;
    void Kill();      // everything stays where it is; OnEnd isn't called
    void Complete();  // jumps to the end of its last round, makes the calls there and ends

private:
    class State;

    Ref<State> _state;

    friend bool KillTweens(Object& target);
};

// Kills all tweens that this object owns; a single step is owned by its target. False when there were none.
bool KillTweens(Object& target);
