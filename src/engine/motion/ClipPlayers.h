#pragma once

#include "engine/core/Signal.h"
#include "engine/motion/Puppet.h"
#include "engine/stage/Stage.h"

#include <deque>
#include <map>

// What Animator, Figure and Director share: a puppet that is moved while its object is active. Fields of all
// three: `clips`, the name of an .anim file.
class ClipPlayer : public Component, private Stepper {
public:
    void SetClips(std::shared_ptr<const ClipFile> clips);
    bool HasClips() const { return _puppet.Clips() != nullptr; }

    void Visit(Fields& f);

    float timeScale = 1;
    Signal<const std::string&> event;  // a moment that the clip names, for sounds and particles

protected:
    Puppet& GetPuppet() { return _puppet; }
    const Puppet& GetPuppet() const { return _puppet; }

    void Created() override;
    void Enabled() override;
    void Disabled() override;

    virtual void ClipsChanged() = 0;
    virtual void Stepped() = 0;  // after the puppet has moved on

private:
    void Step(StepTime time) override;

    Puppet _puppet;
    std::string _clips;
};

// Plays the clips of a figure by the states of its file. Code sets parameters; they are read in the next step
// only, and survive a deactivation. A parameter that nobody set reads as 0.
class Animator final : public ClipPlayer, public IClipPlayer {
public:
    void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
    void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value);
    int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
    float GetFloat(std::string_view name) const;
    void SetTrigger(std::string_view name);  // holds until the change of state that asked for it
    void ResetTrigger(std::string_view name);

    std::string_view State() const;
    void PlayClip(std::string_view name) override;  // enters the state at once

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
    void Enter(const std::string& state, float fade);

    std::map<std::string, Parameter, std::less<>> _parameters;
};

// Plays clips by name, one after another.
class Figure final : public ClipPlayer, public IClipPlayer {
public:
    void Play(std::string_view name, bool loop, float fade = .1f);  // forgets what was queued
    void Queue(std::string_view name, bool loop);  // begins when the clip before it, or its round, has ended
    void FadeToRest(float seconds);
    void SetSkin(std::string_view name) { GetPuppet().SetSkin(name); }
    void PlayClip(std::string_view name) override;

    Signal<const std::string&> completed;  // a clip that doesn't go on in a loop has ended

private:
    struct Queued {
        std::string name;
        bool loop;
    };

    void ClipsChanged() override {}
    void Stepped() override;
    void Begin(std::string_view name, bool loop, float fade);

    std::deque<Queued> _queue;
    bool _running = false;
};

// Plays one clip that leads a whole scene: it moves objects and starts the clips of others.
class Director final : public ClipPlayer {
public:
    void Visit(Fields& f);

    std::string asset;  // the clip's name in its file

    void Play();  // from the beginning
    void Stop();
    bool Playing() const { return _playing; }
    float Time() const { return GetPuppet().Time(); }
    void SetTime(float time) { GetPuppet().SetTime(time); }
    float Duration() const;

    Signal<> stopped;  // at its end, or stopped before

private:
    void ClipsChanged() override {}
    void Stepped() override;

    bool _playing = false;
};
