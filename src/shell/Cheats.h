#pragma once

class Localisation;
class Loop;

namespace foundation {
struct BuildInfo;
}

namespace shell {

class Console;

// Fills the console with what can be done at any time: the speed of the game, the language, and which build
// this is.
class Cheats {
public:
    static constexpr float timeScale[] = {.1f, .5f, 1, 5, 10};  // the speeds of the game to choose from
    static constexpr int defaultSpeed = 2;

    Cheats(Console& console, Loop& loop, Localisation& texts, const foundation::BuildInfo& build);

    void SetSpeed(int index);

private:
    Loop& _loop;
    int _currentSpeed = defaultSpeed;
};

}  // namespace shell
