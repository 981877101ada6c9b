#include "world/EcsWorlds.h"

#include "engine/core/Scope.h"
#include "world/Player.h"

using namespace world;

void GameWorld::TellSoftCurrency(const BigInt& next) const {
    const auto* now = Try<SoftCurrency>();
    if (now && now->value != next) {
        _news.softCurrencyChanged.Raise(next - now->value, next);
    }
}

void EcsWorlds::InitializeGameWorlds() {
    _game = std::make_shared<GameWorld>(news);
    _input = std::make_shared<InputWorld>();
    _visuals = std::make_shared<VisualsWorld>();
}

void EcsWorlds::ShutdownGameWorlds() {
    _input.reset();
    _game.reset();
    _visuals.reset();
}

void EcsWorlds::GiveTo(Scope& level) const { level.Give(_game).Give(_visuals).Give(_input); }

template<>
Type Describe<EcsWorlds>() {
    return Class<EcsWorlds>("World.EcsWorlds");
}
