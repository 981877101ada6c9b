#pragma once

class Sounds;

namespace definitions {
enum class SoundNameEnum;
}

namespace shell {

class ISoundController {
public:
    virtual ~ISoundController() = default;
    virtual void Play(definitions::SoundNameEnum name) = 0;
};

// The sounds that the game's code plays. Those of views and clips are named in their files.
class SoundController final : public ISoundController {
public:
    explicit SoundController(Sounds& sounds) : _sounds(sounds) {}

    void Play(definitions::SoundNameEnum name) override;
    void ToggleSound(bool isEnabled);  // all effects, also those of views

private:
    Sounds& _sounds;
};

}  // namespace shell
