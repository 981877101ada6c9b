#pragma once

#include "engine/core/Scope.h"

class Sounds;

namespace definitions {
enum class SoundNameEnum;
}

namespace shell {

// What the player of the running level has chosen. The level publishes it.
class ISoundChoice {
public:
    virtual ~ISoundChoice() = default;
    virtual bool IsSoundEnabled() const = 0;
};

class ISoundController {
public:
    virtual ~ISoundController() = default;
    virtual void Play(definitions::SoundNameEnum name) = 0;
};

// The sounds that the game plays by itself. Those of views and clips stand in their files.
class SoundController final : public ISoundController {
public:
    SoundController(Sounds& sounds, Holder<ISoundChoice> choice) : _sounds(sounds), _choice(choice) {}

    void Play(definitions::SoundNameEnum name) override;
    void ToggleSound(bool isEnabled);  // all effects, also those of views

private:
    Sounds& _sounds;
    Holder<ISoundChoice> _choice;
};

}  // namespace shell
