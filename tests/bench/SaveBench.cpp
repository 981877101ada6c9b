#include "../persistence/SavedProgram.h"
#include "engine/core/Log.h"
#include "engine/device/TempFolder.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"

#include <benchmark/benchmark.h>

namespace {

using namespace world;

// Fills the city with more than any player has.
void FillCity(GameWorld& game) {
    const BigInt much(1e60);
    for (int i = 0; i < 100; ++i) {
        const Entity manager = game.Create();
        manager.Add<Manager>("manager_" + std::to_string(i), i,
                             std::vector{definitions::ContentFilterType::Default});
        manager.Add<CountCards>(i);
    }
    for (int i = 0; i < 300; ++i) {
        const Entity card = game.Create();
        card.Add<CollectionItem>(i);
        card.Add<CollectedCount>(5);
    }
    for (int i = 0; i < 30; ++i) {
        const Entity building = game.Create();
        building.Add<BuildingConfig>(1000);
        building.Add<BuildingNumber>(i);
        building.Add<AccumulatedProduct>(much);
        building.Add<BuildingEarnedProduction>(much);
        building.Add<Timer>(1.f, 3.f);
        const Entity channel = game.Create();
        channel.Add<EventChannelId>("channel_" + std::to_string(i));
        channel.Add<Timer>(1.f, 3.f);
    }
    game.Add<ThematicEventScore>(much);
    game.Add<ThematicEventPieCurrency>(5.);
}

class LateCity {
public:
    LateCity() {
        program.app.Get<persistence::PlayerGlobalsService>().Data()->autoEcsSerialization = true;
        FillCity(program.Enter("9"));
        program.Pass();
    }

    LogCapture console;
    const TempFolder files;
    FakeDeviceClock clock;
    SavedProgram program{files.folder, clock};
};

// The part of saving that holds up a frame.
void SaveLateCityOnMainThread(benchmark::State& state) {
    LateCity city;
    for (auto _ : state) {
        city.program.saving().Serialize(false);
        state.PauseTiming();
        city.program.Wait();
        state.ResumeTiming();
    }
}
BENCHMARK(SaveLateCityOnMainThread)->Unit(benchmark::kMillisecond);

void SaveLateCity(benchmark::State& state) {
    LateCity city;
    for (auto _ : state) {
        city.program.saving().Serialize(false);
        city.program.Wait();
    }
}
BENCHMARK(SaveLateCity)->Unit(benchmark::kMillisecond)->UseRealTime();

void LoadLateCity(benchmark::State& state) {
    LateCity city;
    city.program.Save();
    for (auto _ : state) {
        city.program.Load();
        city.program.Enter("9");
    }
}
BENCHMARK(LoadLateCity)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
