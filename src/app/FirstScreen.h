#pragma once

#include "definitions/Valley.h"

#include <memory>

struct Scene;

namespace scene {
class ValleyScene;
}

namespace app {

class Engine;
class FarmLife;
class Samples;

// A farm as it looks after the first minutes of the game. It stands in a level until the level's own
// buildings do.
class FirstScreen {
public:
    FirstScreen(Engine& engine, Scene& scene);
    ~FirstScreen();

    void ShowMainScreen();

private:
    void ShowValley(Samples& samples);

    Engine& _engine;
    Scene& _scene;
    definitions::Valley _valley;
    std::unique_ptr<scene::ValleyScene> _valleyScene;
    std::unique_ptr<FarmLife> _life;
};

}  // namespace app
