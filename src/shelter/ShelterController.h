#pragma once

#include "engine/core/Scope.h"
#include "engine/core/Signal.h"

namespace persistence {
struct GameDataStorage;
struct ShelterMiniGameState;
}  // namespace persistence
namespace shell {
class DefinitionsHolder;
class LoaderController;
}  // namespace shell

namespace shelter {

class EconomyController;
class ShelterOfflineIncome;
class ShelterRunner;
class UnitShopController;
class UnitsController;
class WavesController;

// The shelter as a whole: what is saved of it, and the first night, with which a new player begins the game.
class ShelterController final : public IInitialise {
public:
    ShelterController(Lifetime& life, const shell::DefinitionsHolder& definitions,
                      persistence::GameDataStorage& storage, UnitsController& units, WavesController& waves,
                      EconomyController& economy, UnitShopController& shop, ShelterOfflineIncome& income,
                      const ShelterRunner& runner, Maybe<shell::LoaderController> loader);

    void OnInitialise() override;  // the last step of the start: hides the loading screen

    std::shared_ptr<persistence::ShelterMiniGameState> GetState() const;
    void SetState(const persistence::ShelterMiniGameState& state);

    Signal<> presentationCompleted;  // enough waves of the first night are over; also after each further one

private:
    persistence::GameDataStorage& _storage;
    UnitsController& _units;
    WavesController& _waves;
    EconomyController& _economy;
    UnitShopController& _shop;
    ShelterOfflineIncome& _income;
    const ShelterRunner& _runner;
    Maybe<shell::LoaderController> _loader;
};

}  // namespace shelter
