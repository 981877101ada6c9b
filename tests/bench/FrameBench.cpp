#include "../play/Session.h"
#include "OpenCity.h"

#include <benchmark/benchmark.h>

namespace {

// A whole frame of the main screen, with all of the first city at work. The processor fills the pixels.
void MainScreen(benchmark::State& state) {
    play::Machine machine;
    play::Session run(machine);
    run.ToFarm();
    OpenCity(run.Game());
    for (int i = 0; i < 40; ++i) {  // closes what tells of the new buildings
        run.Play(1);
        run.engine.loop.TapAt({270, 100});
    }
    for (auto _ : state) {
        run.engine.loop.Step(1 / 60.f);
    }
}
BENCHMARK(MainScreen)->Unit(benchmark::kMillisecond);

}  // namespace
