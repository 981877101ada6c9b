#include "engine/motion/Tween.h"

#include "engine/core/Expect.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stage.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <optional>
#include <utility>
#include <vector>

class Tween::State final : public Tracked, public Stepper {
public:
    explicit State(Object& whose) : owner(whose) { Join(whose.OnStage().tweens); }

    void Add(float start, TweenStep step) {
        Expect(_time == 0, "A sequence that has begun takes no more steps.");
        lastStart = start;
        duration = std::max(duration, start + step.duration);
        _steps.push_back({start, std::move(step)});
    }

    void End() {
        Forget();
        Leave();
        _ended = true;
        if (std::optional<Deferred<>> killed = std::exchange(finished, std::nullopt)) {
            killed->Cancel();
        }
        if (!_stepping) {
            delete this;
        }
    }

    void Complete() {
        const bool stepping = std::exchange(_stepping, true);
        Show(loop == Loop::BackAndForth && loops % 2 == 0 ? 0 : duration);
        if (!_ended) {  // none of the steps has killed it
            Callback<void()> call = std::move(onEnd);
            std::optional<Deferred<>> promised = std::exchange(finished, std::nullopt);
            End();
            if (call) {
                call();
            }
            if (promised) {
                promised->Complete();
            }
        }
        if (!stepping) {
            delete this;
        }
    }

    Ref<Object> owner;
    float duration = 0;
    float lastStart = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::Linear;
    bool real = false;
    Callback<void()> onEnd;
    std::optional<Deferred<>> finished;  // made when it is first asked for

private:
    struct Entry {
        float start;
        TweenStep step;
        float applied = -1;  // the part that was shown last
    };

    ~State() override = default;

    void ListEnded() override { End(); }

    void Step(StepTime time) override {
        if (!owner) {
            End();
            return;
        }
        _stepping = true;
        Advance(real ? time.real : time.game);
        _stepping = false;
        if (_ended) {
            delete this;
        }
    }

    void Advance(float seconds) {
        _time += seconds;
        const int round = duration > 0 ? static_cast<int>(_time / duration) : 1;
        if (loops >= 0 && round >= loops) {
            Complete();
            return;
        }
        if (round != _round) {
            // The round that has ended shows its end, so that none of its calls is lost.
            const bool back = loop == Loop::BackAndForth && _round % 2 == 1;
            Show(back ? 0 : duration);
            _round = round;
            if (loop == Loop::Restart) {
                for (Entry& entry : _steps) {
                    entry.applied = -1;
                }
            }
        }
        const auto inRound = static_cast<float>(_time - round * static_cast<double>(duration));
        Show(loop == Loop::BackAndForth && round % 2 == 1 ? duration - inRound : inRound);
    }

    void Show(float time) {
        if (duration > 0) {
            time = ::Eased(ease, time / duration) * duration;
        }
        for (std::size_t i = 0; i < _steps.size() && !_ended; ++i) {
            Entry& entry = _steps[i];
            const TweenStep& step = entry.step;
            if (time < entry.start && entry.applied < 0) {
                continue;
            }
            const float since = time - entry.start;
            const float part = step.duration > 0 ? std::clamp(since / step.duration, 0.f, 1.f)
                               : since >= 0      ? 1.f
                                                 : 0.f;
            if (part != entry.applied && step.target) {
                entry.applied = part;
                step.apply(::Eased(step.ease, part));
            }
        }
    }

    std::vector<Entry> _steps;
    double _time = 0;  // a loop may go on for days, and a float would then no longer notice a frame
    int _round = 0;
    bool _stepping = false;
    bool _ended = false;
};

namespace {

// Changes a member of the target, starting from its value at the first step, in later rounds as well.
template<class Target, class Value, class Member>
TweenStep Between(Object& owner, Target& target, Member member, Value to, float seconds, Ease ease) {
    return {owner, seconds, ease,
            [changed = Ref<Target>(target), member, to, from = std::optional<Value>()](float part) mutable {
                Value& value = std::invoke(member, *changed);
                from = from.value_or(value);
                value = Mix(*from, to, part);
            }};
}

template<class Value, class Member>
TweenStep Between(Object& target, Member member, Value to, float seconds, Ease ease) {
    return Between(target, target, member, to, seconds, ease);
}

}  // namespace

TweenStep MoveTo(Object& target, Vec2 position, float seconds, Ease ease) {
    return Between(
        target, [](Object& one) -> Vec2& { return one.place.position; }, position, seconds, ease);
}

TweenStep ScaleTo(Object& target, Vec2 scale, float seconds, Ease ease) {
    return Between(target, &Object::scale, scale, seconds, ease);
}

TweenStep TurnTo(Object& target, float degrees, float seconds, Ease ease) {
    return Between(target, &Object::rotation, degrees, seconds, ease);
}

TweenStep FadeTo(Object& target, float alpha, float seconds, Ease ease) {
    return Between(target, &Object::alpha, alpha, seconds, ease);
}

TweenStep ColorTo(Graphic& target, Color color, float seconds, Ease ease) {
    return Between(target.Owner(), target, &Graphic::color, color, seconds, ease);
}

TweenStep PunchScale(Object& target, Vec2 by, float seconds, int swings, float elasticity) {
    const Ref<Object> object(target);
    return {target, seconds, Ease::Linear,
            [object, by, swings, elasticity, from = Vec2(), begun = false](float part) mutable {
                if (!std::exchange(begun, true)) {
                    from = object->scale;
                }
                const float wave =
                    std::sin(part * static_cast<float>(swings) * std::numbers::pi_v<float>) * (1 - part);
                object->scale = from + by * (wave < 0 ? wave * elasticity : wave);
            }};
}

TweenStep ChangeValue(Object& owner, float from, float to, float seconds, Callback<void(float)> set,
                      Ease ease) {
    return {owner, seconds, ease, [from, to, set = std::move(set)](float part) { set(Mix(from, to, part)); }};
}

Tween::Tween(TweenStep step) {
    Expect(bool(step.target), "A tween needs a living target.");
    *this = Sequence(*step.target);
    Then(std::move(step));
}

Tween Tween::Sequence(Object& owner) {
    Tween tween;
    tween._state = Ref<State>(new State(owner));
    return tween;
}

Tween& Tween::Then(TweenStep step) {
    _state->Add(_state->duration, std::move(step));
    return *this;
}

Tween& Tween::With(TweenStep step) {
    _state->Add(_state->lastStart, std::move(step));
    return *this;
}

Tween& Tween::Wait(float seconds) {
    _state->duration += seconds;
    return *this;
}

Tween& Tween::Call(Callback<void()> call) {
    return Then({_state->owner, 0, Ease::Linear, [call = std::move(call)](float part) {
                     if (part == 1) {
                         call();
                     }
                 }});
}

Tween& Tween::Loops(int count, Loop loop) {
    _state->loops = count;
    _state->loop = loop;
    return *this;
}

Tween& Tween::Eased(Ease ease) {
    _state->ease = ease;
    return *this;
}

Tween& Tween::InRealTime() {
    _state->real = true;
    return *this;
}

Tween& Tween::OnEnd(Callback<void()> call) {
    _state->onEnd = std::move(call);
    return *this;
}

Promise<> Tween::Finished() const {
    if (!_state) {
        return {};
    }
    if (!_state->finished) {
        _state->finished.emplace();
    }
    return _state->finished->Get();
}

bool Tween::Running() const { return bool(_state); }

void Tween::Kill() {
    if (_state) {
        _state->End();
    }
}

void Tween::Complete() {
    if (_state) {
        _state->Complete();
    }
}

bool KillTweens(Object& target) {
    std::vector<Ref<Tween::State>> doomed;
    target.OnStage().tweens.Each([&](Stepper& stepper) {
        Tween::State* state = dynamic_cast<Tween::State*>(&stepper);
        if (state && state->owner.Get() == &target) {
            doomed.emplace_back(*state);
        }
    });
    for (const Ref<Tween::State>& state : doomed) {
        if (state) {
            state->End();
        }
    }
    return !doomed.empty();
}
