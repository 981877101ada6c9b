#include "../economy/Absence.h"
#include "engine/core/Log.h"
#include "world/Managers.h"

#include <benchmark/benchmark.h>

namespace {

using namespace economy;
using namespace world;

// A day away from the largest city with everything open.
void ReturnAfterADay(benchmark::State& state) {
    const LogCapture quiet;
    Level level;
    level.profile.location = "6";
    level.Start();
    for (const Entity building : level.game.Select<BuildingConfig>()) {
        building.Set<Opened>(true);
        building.Set<Closed>(false);
        building.Set<Automation>(true);
    }
    level.Step(1 / 60.f, 60);
    Absence absence;
    for (auto _ : state) {
        absence.Pass(level, 86400);
    }
}
BENCHMARK(ReturnAfterADay)->Unit(benchmark::kMillisecond);

}  // namespace
