#include "engine/core/Lifetime.h"
#include "engine/core/Signal.h"

#include <benchmark/benchmark.h>

namespace {

void RaiseToTenListeners(benchmark::State& state) {
    Lifetime life;
    Signal<int> signal;
    int sum = 0;
    for (int i = 0; i < 10; ++i) {
        signal.Subscribe(life, [&sum](int n) { sum += n; });
    }
    for (auto _ : state) {
        signal.Raise(1);
    }
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(RaiseToTenListeners);

}  // namespace
