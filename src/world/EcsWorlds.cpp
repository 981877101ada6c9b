#include "world/EcsWorlds.h"

#include "engine/core/Type.h"
#include "world/Player.h"

using namespace world;

void GameWorld::TellSoftCurrency(const BigInt& next) const {
    const auto* now = Try<SoftCurrency>();
    if (now && now->value != next) {
        _news.softCurrencyChanged.Raise(next - now->value, next);
    }
}

void EcsWorlds::InitializeGameWorlds() {
    _game = std::make_unique<GameWorld>(news);
    _input = std::make_unique<InputWorld>();
    _visuals = std::make_unique<VisualsWorld>();
}

void EcsWorlds::ShutdownGameWorlds() {
    _input.reset();
    _game.reset();
    _visuals.reset();
}

template<>
Type Describe<EcsWorlds>() {
    return Class<EcsWorlds>("World.EcsWorlds");
}
