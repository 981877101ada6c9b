#pragma once

#include <memory>

namespace economy {
class BuildingParamController;
}

namespace foundation {
class TimeCheatPrevention;
}

namespace shell {
class DefinitionsHolder;
}

namespace world {
class EcsRunner;
class GameWorld;
struct UnclaimedIncome;
}  // namespace world

namespace welcome {

// Makes up for the time that the game was closed. Call it while the runner of the systems is switched off.
class WelcomeBackEcsController {
public:
    // The shortest absence, in seconds, that shows the welcome back window. A shorter one earns nothing.
    static constexpr int minBorder = 300;

    WelcomeBackEcsController(world::GameWorld& game, world::EcsRunner& runner,
                             const foundation::TimeCheatPrevention& time,
                             const shell::DefinitionsHolder& definitions,
                             economy::BuildingParamController& params)
        : _game(game), _runner(runner), _time(time), _definitions(definitions), _params(params) {}

    int GetOfflineIdleTime() const;  // for how many hours farms go on earning

    void CalculateGlobalTimers();

    // The rules of the level run for the whole absence, so a boost of the income can end during it. Null when
    // the absence was too short.
    std::shared_ptr<const world::UnclaimedIncome> Calculate();

private:
    void Render();

    world::GameWorld& _game;
    world::EcsRunner& _runner;
    const foundation::TimeCheatPrevention& _time;
    const shell::DefinitionsHolder& _definitions;
    economy::BuildingParamController& _params;
};

}  // namespace welcome
