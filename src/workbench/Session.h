#pragma once

#include "app/Engine.h"
#include "app/Game.h"
#include "app/LevelScopes.h"
#include "engine/core/Scope.h"
#include "workbench/Machine.h"
#include "world/EcsWorlds.h"

namespace workbench {

// The whole game on a machine, from its start until it is closed. Nothing is drawn, and time passes only when
// it is told to:
//
//     Machine machine;
//     Session run(machine);
//     run.Play(60);  // seconds
//     if (run.IsOnFarm()) {
//         run.Get<economy::BuildingsUpgradeController>().BuyUpgrade(farm);
//     }
class Session {
public:
    explicit Session(Machine& machine, std::unique_ptr<Window> window = nullptr)
        : _machine(machine), _window(std::move(window)) {}

    void Play(double seconds, float frame = .1f);
    void PlayQuietly(double seconds);  // by the rules alone: what moves on the screen mostly stands still
    void Minimise(double seconds);
    void Close();  // closes the window; without this call the program counts as killed

    void SkipTutorial();  // and all later hints of its characters

    bool hasInterruptions = true;  // offers, events and presents come forward by themselves

    double Seconds() const { return _seconds; }  // that were played

    bool HasLevel() { return game.Services().Get<app::LevelScopes>().Game(); }
    world::GameWorld& Game() { return Get<world::GameWorld>(); }
    Scope& Level() { return *game.Services().Get<app::LevelScopes>().Game(); }

    // Any object of the level's scope.
    template<class T>
    T& Get() {
        return Level().Get<T>();
    }

    bool IsOnFarm();  // and can play

private:
    void Frame(float seconds);
    void Tick(float seconds);
    void FinishSaves();

    Machine& _machine;
    std::unique_ptr<Window> _window;  // until the engine has it
    double _seconds = 0;

public:
    app::Engine engine{std::move(_window), _machine.temp.folder};
    app::Game game{engine, _machine.platform};
};

}  // namespace workbench
