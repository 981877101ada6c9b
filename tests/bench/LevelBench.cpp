#include "../economy/Level.h"
#include "world/Managers.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

namespace {

std::size_t allocations = 0;

}  // namespace

void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) {
        return memory;
    }
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

using namespace economy;
using namespace world;

// The largest city with everything open: what a frame of its rules costs while nothing happens, and while all
// of it works.
void Frame(benchmark::State& state, bool works) {
    Level level;
    level.profile.location = "6";
    level.Start();
    for (const Entity building : level.game.Select<BuildingConfig>()) {
        building.Set<Opened>(true);
        building.Set<Closed>(false);
        building.Set<Automation>(works);
    }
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
