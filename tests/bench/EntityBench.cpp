#include "engine/entity/System.h"
#include "engine/entity/World.h"

#include <benchmark/benchmark.h>

#include <memory>

namespace {

struct Money {
    double value;
};
struct Countdown {
    float current;
};

}  // namespace

template<>
const Kind kindOf<Money>{"Bench.Money", 1 | oneInWorld};
template<>
const Kind kindOf<Countdown>{"Bench.Countdown", 1};

namespace {

// The yardstick for the other benchmarks: the same writes without a world around them.
void PlainWrite(benchmark::State& state) {
    std::vector<Money> all(100);
    std::size_t next = 0;
    for (auto _ : state) {
        all[next++ % 100].value += 1;
        benchmark::DoNotOptimize(all.data());
    }
}
BENCHMARK(PlainWrite);

void ReplaceWithGroupAndCollector(benchmark::State& state) {
    World game("Game", 1);
    Collector collector;
    collector.Watch(game.Select<Money>());
    const Entity money = game.Add<Money>(0.);
    for (auto _ : state) {
        money.Replace<Money>(money.Get<Money>().value + 1);
        collector.Take();
    }
}
BENCHMARK(ReplaceWithGroupAndCollector);

class Walker final : public System {
public:
    explicit Walker(World& game) : _timers(game.Select<Countdown>()) {}
    void Execute() override {
        float sum = 0;
        for (Entity entity : _timers) {
            sum += entity.Get<Countdown>().current;
        }
        benchmark::DoNotOptimize(sum);
    }

private:
    Group& _timers;
};

void Walk250SystemsOver100Entities(benchmark::State& state) {
    World game("Game", 1);
    for (int i = 0; i < 100; ++i) {
        game.Create().Add<Countdown>(1.f);
    }
    std::vector<std::unique_ptr<Walker>> systems;
    SystemList list("Logic");
    for (int i = 0; i < 250; ++i) {
        systems.push_back(std::make_unique<Walker>(game));
        list.Add(*systems.back());
    }
    for (auto _ : state) {
        list.Run();
    }
}
BENCHMARK(Walk250SystemsOver100Entities);

}  // namespace
