#pragma once

#include "engine/entity/World.h"

#include <memory>

// A little farm for the tests.
namespace farm {

constexpr unsigned inGame = 1;
constexpr unsigned inInput = 2;

struct Money {
    int value;
};
struct Price {
    int value;
};
struct Timer {
    float current;
    float max;
};
struct Action {
    std::shared_ptr<int> calls;
};
struct Opened {};
struct Cleanup {};
struct Tap {};

class Game final : public World {
public:
    Game() : World("Game", inGame) {}
};

}  // namespace farm
