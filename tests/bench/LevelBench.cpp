#include "../economy/Level.h"
#include "../engine/core/Allocations.h"
#include "OpenCity.h"

#include <benchmark/benchmark.h>

namespace {

using namespace economy;

// A frame of the rules in the largest city with everything open, which works or stands idle.
void Frame(benchmark::State& state, bool works) {
    Level level;
    level.profile.location = "6";
    level.Start();
    OpenCity(level.game, works);
    level.Step(1 / 60.f, 60 * 60);
    const std::size_t before = allocations;
    for (auto _ : state) {
        level.Step(1 / 60.f);
    }
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}
void IdleCity(benchmark::State& state) { Frame(state, false); }
void BusyCity(benchmark::State& state) { Frame(state, true); }
BENCHMARK(IdleCity)->Unit(benchmark::kMicrosecond);
BENCHMARK(BusyCity)->Unit(benchmark::kMicrosecond);

}  // namespace
