#pragma once

#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

#include <vector>

class IRandom;

namespace persistence {
struct GameDataStorage;
}

namespace shelter {

class EconomyController;
class IWaveGroups;
class UnitsController;
class WavesController;

// Sends groups of zombies, two at a time. The units strike during a part of the groups' time, but with the
// damage for all of it. When they stop, the damage is paid in coins.
class ShelterRunner final : public ITick {
public:
    ShelterRunner(UnitsController& units, WavesController& waves, EconomyController& economy,
                  IWaveGroups& groups, IRandom& random, persistence::GameDataStorage& storage)
        : _units(units),
          _waves(waves),
          _economy(economy),
          _groups(groups),
          _random(random),
          _storage(storage) {}

    bool isRunning = false;

    void OnTick(float seconds) override;
    bool IsDealingPhase() const;
    double UnpaidDamage() const { return _unpaidDamage; }  // becomes coins when the units stop

    Signal<> dealingPhaseEnded;

private:
    double TimeSpent() const { return _duration - _timeLeft; }
    void SimulateDamage(double seconds);
    void ChangeGroups();
    std::vector<int> DrawGroups();
    void Pay();

    UnitsController& _units;
    WavesController& _waves;
    EconomyController& _economy;
    IWaveGroups& _groups;
    IRandom& _random;
    persistence::GameDataStorage& _storage;

    std::vector<int> _playing;  // the groups' indices
    double _duration = 0;
    double _timeLeft = 0;
    double _dealingPhaseEnd = 0;
    bool _wasDealing = false;
    double _unpaidDamage = 0;
};

}  // namespace shelter
