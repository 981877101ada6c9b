#pragma once

#include "app/Platform.h"
#include "app/StartFailure.h"
#include "engine/core/Lifetime.h"
#include "engine/stage/Ref.h"

#include <memory>

class Object;
class Scope;

namespace app {

class Engine;

// The game from its first picture to the closing of the window.
class Game final : public IRestart {
public:
    Game(Engine& engine, const Platform& platform);
    ~Game() override;

    void Restart() override;

    Scope& Services() const { return *_services; }  // that live as long as a run

private:
    void Start();
    void Pause(bool paused);
    void WakeUp(double slept);

    Engine& _engine;
    const Platform _platform;
    Ref<Object> _loader;
    std::unique_ptr<Scope> _services;
    Lifetime _life;
};

}  // namespace app
