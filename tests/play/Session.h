#pragma once

#include "Machine.h"
#include "app/Game.h"
#include "app/LevelScopes.h"
#include "engine/core/Scope.h"
#include "world/EcsWorlds.h"

namespace play {

// The whole game on a machine, from its start until it is closed. Nothing is drawn, and time passes only when
// it is told to:
//
//     Machine machine;
//     Session run(machine);
//     run.ToFarm();           // a new player in the first city
//     run.Play(60);           // seconds
//     EXPECT_EQ(run.Game().Get<SoftCurrency>().value, 120);
//     run.Get<economy::BuildingsUpgradeController>().BuyUpgrade(farm);
class Session {
public:
    explicit Session(Machine& machine, std::unique_ptr<Window> window = nullptr)
        : _machine(machine), _window(std::move(window)) {}

    void Play(double seconds, float frame = .1f);

    // Until the player can play; false when that doesn't come within a minute. He knows his way around: the
    // tutorial is behind him.
    bool ToFarm();
    bool ToTutorial();         // the same for somebody who is new
    void LeaveFor(int level);  // ToFarm arrives there

    void Minimise(double seconds);
    void Close();  // the window, before this object goes. Without it the program was killed

    bool hasCallers = false;  // offers, events and presents come forward by themselves

    double Seconds() const { return _seconds; }  // that were played

    bool HasLevel() { return game.Services().Get<app::LevelScopes>().Game(); }
    world::GameWorld& Game() { return Get<world::GameWorld>(); }

    // Anything that the level knows.
    template<class T>
    T& Get() {
        return game.Services().Get<app::LevelScopes>().Game()->Get<T>();
    }

    bool IsOnFarm();  // and can play

private:
    void Frame(float seconds);
    void FinishSaves();
    void SkipTutorial();

    Machine& _machine;
    std::unique_ptr<Window> _window;  // until the engine has it
    double _seconds = 0;

public:
    app::Engine engine{std::move(_window), _machine.temp.folder};
    app::Game game{engine, _machine.platform};
};

}  // namespace play
