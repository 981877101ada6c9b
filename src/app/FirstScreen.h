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

// The farm's main screen as it looks after the first minutes of the game. It is what `./play` shows until the
// game itself starts.
class FirstScreen {
public:
    explicit FirstScreen(Engine& engine);
    ~FirstScreen();

private:
    void ShowValley(Samples& samples);

    Engine& _engine;
    Scene& _scene;
    definitions::Valley _valley;
    std::unique_ptr<scene::ValleyScene> _valleyScene;
    std::unique_ptr<FarmLife> _life;
};

}  // namespace app
