#include "Session.h"
#include "economy/LevelsService.h"
#include "towns/ChangeLevelController.h"
#include "world/Player.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

// Taps anywhere, goes back, leaves the game for a while and travels, whatever the game is doing.
void FidgetWith(play::Session& run, Random& random) {
    run.engine.loop.TapAt({random.Float(0, 540), random.Float(0, 960)});
    const bool isPlaying = run.HasLevel() && run.Get<economy::LevelsService>().LevelLoadCompleted();
    switch (random.Int(0, 40)) {
        case 0:
            run.engine.loop.back.Raise();
            break;
        case 1:
            run.Minimise(random.Float(0, 4000));
            break;
        case 2:
            run.engine.loop.paused.Raise(random.Int(0, 1) == 1);
            break;
        case 3:
            if (isPlaying) {
                run.Game().Replace<world::SoftCurrency>(BigInt(100'000'000));
            }
            break;
        case 4:
            if (isPlaying) {
                run.Get<towns::ChangeLevelController>().StartNewLevel(random.Int(1, 6));
            }
            break;
        default:
            run.Play(random.Float(.1f, .5f));
    }
}

// Anything that goes wrong ends the program. RESTLESS_SEED=17 plays another game, and a longer one.
TEST(Restless, PlayersBreakNothing) {
    const char* seed = std::getenv("RESTLESS_SEED");
    Random random(seed ? std::strtoul(seed, nullptr, 10) : 1);
    play::Machine machine;
    for (int start = 0; start < 2; ++start) {
        play::Session run(machine);
        run.engine.loop.SetScreen({54, 96});
        for (int i = 0; i < (seed ? 2000 : 60); ++i) {
            FidgetWith(run, random);
        }
        machine.clock.Pass(random.Float(0, 50000));
    }
}

}  // namespace
