#pragma once

#include "engine/motion/Puppeteer.h"

#include <map>

// Plays the clips of a figure according to the states in its file. Code sets parameters; they take effect
// with the next step, and survive a deactivation. A parameter that was never set reads as 0.
class Animator final : public Puppeteer, public IClipPlayer {
public:
    void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
    void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value);
    int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
    float GetFloat(std::string_view name) const;
    void SetTrigger(std::string_view name);  // stays set until a change of state uses it up
    void ResetTrigger(std::string_view name);

    std::string_view State() const;
    void PlayClip(std::string_view name) override;  // enters the state at once
    bool HasClip(std::string_view name) const override { return GetPuppet().Find(name); }

    Signal<const std::string&> entered;
    Signal<const std::string&> exited;

private:
    struct Parameter {
        float value = 0;
        bool trigger = false;
    };

    void ClipsChanged() override;
    void Stepped() override;
    bool Ready(const ClipTransition& transition) const;
    bool Holds(const ClipTransition::Condition& condition) const;
    void Enter(const std::string& state, float fade);

    std::map<std::string, Parameter, std::less<>> _parameters;
};
