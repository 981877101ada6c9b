#include "engine/motion/Animator.h"

#include <algorithm>

namespace {

// Seconds in which a figure returns from a clip that leads nowhere. All other changes have a `fade` of their
// own in the .anim file.
constexpr float fadeBack = .15f;

}  // namespace

void Animator::SetFloat(std::string_view name, float value) {
    const auto found = _parameters.find(name);
    (found == _parameters.end() ? _parameters[std::string(name)] : found->second) = {value, false};
}

float Animator::GetFloat(std::string_view name) const {
    const auto found = _parameters.find(name);
    return found == _parameters.end() ? 0 : found->second.value;
}

void Animator::SetTrigger(std::string_view name) {
    SetFloat(name, 1);
    _parameters.find(name)->second.trigger = true;
}

void Animator::ResetTrigger(std::string_view name) { SetFloat(name, 0); }

std::string_view Animator::State() const {
    const Clip* clip = GetPuppet().Playing();
    return clip ? std::string_view(clip->name) : std::string_view();
}

void Animator::PlayClip(std::string_view name) { Enter(std::string(name), 0); }

void Animator::ClipsChanged() { Enter(GetPuppet().Clips()->initial, 0); }

void Animator::Stepped() {
    const ClipFile* clips = GetPuppet().Clips();
    if (!clips) {
        return;
    }
    const std::string_view state = State();
    for (const ClipTransition& transition : clips->transitions) {
        const bool leadsOn = transition.from == state || (transition.from == "any" && transition.to != state);
        if (leadsOn && Ready(transition)) {
            for (const ClipTransition::Condition& condition : transition.conditions) {
                const auto parameter = _parameters.find(condition.parameter);
                if (parameter != _parameters.end() && parameter->second.trigger) {
                    parameter->second = {};
                }
            }
            Enter(transition.to, transition.fade);
            return;
        }
    }
    if (GetPuppet().Ended() && state != clips->initial) {
        Enter(clips->initial, fadeBack);
    }
}

bool Animator::Ready(const ClipTransition& transition) const {
    if (transition.conditions.empty()) {
        return GetPuppet().Ended();
    }
    return std::ranges::all_of(transition.conditions, [this](const auto& one) { return Holds(one); });
}

bool Animator::Holds(const ClipTransition::Condition& condition) const {
    const auto found = _parameters.find(condition.parameter);
    if (found == _parameters.end()) {
        return !condition.wanted;  // nobody has set it, not even to 0
    }
    const float value = found->second.value;
    return (condition.value ? value == *condition.value : value != 0) == condition.wanted;
}

void Animator::Enter(const std::string& state, float fade) {
    const std::string left(State());
    GetPuppet().Start(GetPuppet().Find(state), fade);
    const Ref<Animator> alive(*this);
    if (!left.empty()) {
        exited.Raise(left);
    }
    if (alive && State() == state) {
        entered.Raise(state);
    }
}

template<>
Type Describe<Animator>() {
    return Class<Animator>("Engine.Animator").Is<IClipPlayer>();
}
