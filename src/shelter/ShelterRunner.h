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

// Lets one group of zombies after another come. The units strike for a part of that time, with all the damage
// that they do in the whole of it, and at the end of that part it is paid in coins.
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
    double UnpaidDamage() const { return _unpaidDamage; }  // of the present wave: coins at its end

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

    std::vector<int> _playing;  // of the groups
    double _duration = 0;
    double _timeLeft = 0;
    double _dealingPhaseEnd = 0;
    bool _wasDealing = false;
    double _unpaidDamage = 0;
};

}  // namespace shelter
