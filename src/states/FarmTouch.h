#pragma once

class Loop;

namespace world {
class InputWorld;
}

namespace states {

class IdleHints;

// Holds back the hints while the player touches the farm, and passes taps on to the valley.
class FarmTouch {
public:
    FarmTouch(IdleHints& hints, world::InputWorld& input, const Loop& loop)
        : _hints(hints), _input(input), _loop(loop) {}

    void Update();  // once a frame while the farm is open

private:
    IdleHints& _hints;
    world::InputWorld& _input;
    const Loop& _loop;
};

}  // namespace states
