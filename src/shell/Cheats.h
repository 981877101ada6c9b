#pragma once

class Localisation;
class Loop;

namespace foundation {
struct BuildInfo;
}

namespace shell {

class Console;

// Adds commands to the console that work at any time: for the speed of the game, its language, and facts
// about the build.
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
