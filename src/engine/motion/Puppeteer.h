#pragma once

#include "engine/core/Signal.h"
#include "engine/motion/Puppet.h"
#include "engine/stage/Stepper.h"

// The base of Animator, Figure and Director: a puppet that moves while its object is active. The field
// `clips` of all three names an .anim file.
class Puppeteer : public Component, private Stepper {
public:
    void SetClips(std::shared_ptr<const ClipFile> clips);
    bool HasClips() const { return _puppet.Clips() != nullptr; }

    void SetSkin(std::string_view name) { _puppet.SetSkin(name); }
    std::vector<std::string_view> Skins() const;  // without the plain one, which has no name

    void Visit(Fields& f);

    float timeScale = 1;  // how fast it moves; legs and wheels stand still while the game does
    // A moment that the clip names, for particles and the like. One with the name of a sound plays it.
    Signal<const std::string&> event;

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
    std::vector<std::string> _passed;  // stay while they are reported, even if that changes the clips
    std::string _clips;
};
