#include "engine/motion/Tween.h"

#include "engine/core/Expect.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Stage.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>
#include <vector>

class Tween::State final : public Tracked, public Stepper {
public:
    explicit State(Object& owner) : _owner(owner) { Join(owner.OnStage().tweens); }

    struct Step {
        float start;
        float duration;
        Ease ease;
        Ref<Object> target;
        Callback<void(float)> apply;  // of a call: made when the part reaches 1
        float applied = -1;
    };

    void Add(float start, TweenStep step) {
        Expect(_time == 0, "A sequence that has begun takes no more steps.");
        _lastStart = start;
        _duration = std::max(_duration, start + step.duration);
        _steps.push_back({start, step.duration, step.ease, step.target, std::move(step.apply)});
    }

    void End() {
        Forget();
        Leave();
        _ended = true;
        if (std::optional<Deferred<>> killed = std::exchange(_finished, std::nullopt)) {
            killed->Cancel();
        }
        if (!_stepping) {
            delete this;
        }
    }

    void Complete() {
        const bool stepping = std::exchange(_stepping, true);
        Show(_loop == Loop::BackAndForth && _loops % 2 == 0 ? 0 : _duration);
        if (!_ended) {  // nothing of what was shown has killed it
            Callback<void()> onEnd = std::move(_onEnd);
            std::optional<Deferred<>> finished = std::exchange(_finished, std::nullopt);
            End();
            if (onEnd) {
                onEnd();
            }
            if (finished) {
                finished->Complete();
            }
        }
        if (!stepping) {
            delete this;
        }
    }

    Ref<Object> _owner;
    std::vector<Step> _steps;
    float _duration = 0;
    float _lastStart = 0;
    int _loops = 1;
    Loop _loop = Loop::Restart;
    Ease _ease = Ease::Linear;
    bool _real = false;
    Callback<void()> _onEnd;
    std::optional<Deferred<>> _finished;  // made for the first who asks

private:
    ~State() override = default;

    void ListEnded() override { End(); }

    void Step(StepTime time) override {
        if (!_owner) {
            End();
            return;
        }
        _stepping = true;
        Advance(_real ? time.real : time.game);
        _stepping = false;
        if (_ended) {
            delete this;
        }
    }

    void Advance(float seconds) {
        _time += seconds;
        const int round = _duration > 0 ? static_cast<int>(_time / _duration) : 1;
        if (_loops >= 0 && round >= _loops) {
            Complete();
            return;
        }
        if (round != _round) {
            // The rounds that lie between show their end, so that no call of theirs is lost.
            const bool back = _loop == Loop::BackAndForth && _round % 2 == 1;
            Show(back ? 0 : _duration);
            _round = round;
            if (_loop == Loop::Restart) {
                for (auto& step : _steps) {
                    step.applied = -1;
                }
            }
        }
        const auto inRound = static_cast<float>(_time - round * static_cast<double>(_duration));
        Show(_loop == Loop::BackAndForth && round % 2 == 1 ? _duration - inRound : inRound);
    }

    void Show(float time) {
        if (_duration > 0) {
            time = ::Eased(_ease, time / _duration) * _duration;
        }
        for (std::size_t i = 0; i < _steps.size() && !_ended; ++i) {
            auto& step = _steps[i];
            if (time < step.start && step.applied < 0) {
                continue;
            }
            const float part = step.duration > 0 ? std::clamp((time - step.start) / step.duration, 0.f, 1.f)
                                                 : (time >= step.start ? 1.f : 0.f);
            if (part != step.applied && step.target) {
                step.applied = part;
                step.apply(::Eased(step.ease, part));
            }
        }
    }

    double _time = 0;  // a loop may go on for days, and a float would then no longer notice a frame
    int _round = 0;
    bool _stepping = false;
    bool _ended = false;
};

namespace {

// Takes the value it begins from at its first step, and keeps it for later rounds.
template<class Target, class Value, class Get, class Set>
TweenStep Between(Object& owner, Target& target, Value to, float seconds, Ease ease, Get get, Set set) {
    return {owner, seconds, ease,
            [object = Ref<Target>(target), to, get, set, from = Value(), begun = false](float part) mutable {
                if (!std::exchange(begun, true)) {
                    from = get(*object);
                }
                set(*object, Mix(from, to, part));
            }};
}

}  // namespace

TweenStep MoveTo(Object& target, Vec2 position, float seconds, Ease ease) {
    return Between(
        target, target, position, seconds, ease, [](Object& object) { return object.place.position; },
        [](Object& object, Vec2 value) { object.place.position = value; });
}

TweenStep SizeTo(Object& target, Vec2 size, float seconds, Ease ease) {
    return Between(
        target, target, size, seconds, ease, [](Object& object) { return object.place.size; },
        [](Object& object, Vec2 value) { object.place.size = value; });
}

TweenStep ScaleTo(Object& target, Vec2 scale, float seconds, Ease ease) {
    return Between(
        target, target, scale, seconds, ease, [](Object& object) { return object.scale; },
        [](Object& object, Vec2 value) { object.scale = value; });
}

TweenStep TurnTo(Object& target, float degrees, float seconds, Ease ease) {
    return Between(
        target, target, degrees, seconds, ease, [](Object& object) { return object.rotation; },
        [](Object& object, float value) { object.rotation = value; });
}

TweenStep FadeTo(Object& target, float alpha, float seconds, Ease ease) {
    return Between(
        target, target, alpha, seconds, ease, [](Object& object) { return object.alpha; },
        [](Object& object, float value) { object.alpha = value; });
}

TweenStep ColorTo(Graphic& target, Color color, float seconds, Ease ease) {
    return Between(
        target.Owner(), target, color, seconds, ease, [](Graphic& graphic) { return graphic.color; },
        [](Graphic& graphic, Color value) { graphic.color = value; });
}

TweenStep PunchScale(Object& target, Vec2 by, float seconds, int swings, float elasticity) {
    const Ref<Object> object(target);
    return {target, seconds, Ease::Linear,
            [object, by, swings, elasticity, from = Vec2(), begun = false](float part) mutable {
                if (!std::exchange(begun, true)) {
                    from = object->scale;
                }
                const float wave = std::sin(part * static_cast<float>(swings) * 3.14159265f) * (1 - part);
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
    _state->Add(_state->_duration, std::move(step));
    return *this;
}

Tween& Tween::With(TweenStep step) {
    _state->Add(_state->_lastStart, std::move(step));
    return *this;
}

Tween& Tween::Wait(float seconds) {
    _state->_duration += seconds;
    return *this;
}

Tween& Tween::Call(Callback<void()> call) {
    return Then({_state->_owner, 0, Ease::Linear, [call = std::move(call)](float part) {
                     if (part == 1) {
                         call();
                     }
                 }});
}

Tween& Tween::Loops(int count, Loop loop) {
    _state->_loops = count;
    _state->_loop = loop;
    return *this;
}

Tween& Tween::Eased(Ease ease) {
    _state->_ease = ease;
    return *this;
}

Tween& Tween::InRealTime() {
    _state->_real = true;
    return *this;
}

Tween& Tween::OnEnd(Callback<void()> call) {
    _state->_onEnd = std::move(call);
    return *this;
}

Promise<> Tween::Finished() const {
    if (!_state) {
        return {};
    }
    if (!_state->_finished) {
        _state->_finished.emplace();
    }
    return _state->_finished->Get();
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

void KillTweens(Object& target) {
    std::vector<Ref<Tween::State>> doomed;
    target.OnStage().tweens.Each([&](Stepper& stepper) {
        Tween::State* state = dynamic_cast<Tween::State*>(&stepper);
        if (state && state->_owner.Get() == &target) {
            doomed.emplace_back(*state);
        }
    });
    for (const Ref<Tween::State>& state : doomed) {
        if (state) {
            state->End();
        }
    }
}
