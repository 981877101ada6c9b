#include "../welcome/Absence.h"
#include "OpenCity.h"
#include "engine/core/Log.h"

#include <benchmark/benchmark.h>

namespace {

using namespace economy;

// The return after a day away from the largest city with everything open.
void ReturnAfterADay(benchmark::State& state) {
    const LogCapture quiet;
    Level level;
    level.profile.location = "6";
    level.Start();
    OpenCity(level.game);
    level.Step(1 / 60.f, 60);
    Absence absence;
    for (auto _ : state) {
        absence.Pass(level, 86400);
    }
}
BENCHMARK(ReturnAfterADay)->Unit(benchmark::kMillisecond);

}  // namespace
