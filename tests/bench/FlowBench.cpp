#include "engine/core/Clock.h"

#include <benchmark/benchmark.h>

#include <memory>

namespace {

struct Worker {
    Lifetime life;
    Clock clock;
    Deferred<> gate;

    Promise<int> AtOnce(int n) { co_return n; }
    Promise<int> AfterGate(int n) {
        co_await gate.Get();
        co_return n;
    }
    Promise<int> AfterFrame(Lifetime&, int n) {
        co_await clock.Frames(1);
        co_return n;
    }
};

// The yardstick for the other benchmarks: a flow costs two of these.
void AllocateAndFree(benchmark::State& state) {
    for (auto _ : state) {
        auto memory = std::make_unique<char[]>(200);
        benchmark::DoNotOptimize(memory.get());
    }
}
BENCHMARK(AllocateAndFree);

void EndAtOnce(benchmark::State& state) {
    Worker worker;
    for (auto _ : state) {
        benchmark::DoNotOptimize(worker.AtOnce(1).Value());
    }
}
BENCHMARK(EndAtOnce);

void WaitAndGoOn(benchmark::State& state) {
    Worker worker;
    for (auto _ : state) {
        worker.gate = {};
        const Promise<int> flow = worker.AfterGate(1);
        worker.gate.Complete();
        benchmark::DoNotOptimize(flow.Value());
    }
}
BENCHMARK(WaitAndGoOn);

void WaitForAFrame(benchmark::State& state) {
    Worker worker;
    for (auto _ : state) {
        const Promise<int> flow = worker.AfterFrame(worker.life, 1);
        worker.clock.Step(0.01);
        benchmark::DoNotOptimize(flow.Value());
    }
}
BENCHMARK(WaitForAFrame);

void WaitAndBeStopped(benchmark::State& state) {
    Worker worker;
    for (auto _ : state) {
        Lifetime attempt;
        worker.AfterFrame(attempt, 1);
    }
}
BENCHMARK(WaitAndBeStopped);

}  // namespace
