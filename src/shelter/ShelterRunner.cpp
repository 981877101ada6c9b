#include "shelter/ShelterRunner.h"

#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "foundation/Picks.h"
#include "persistence/GameDataStorage.h"
#include "shelter/EconomyController.h"
#include "shelter/IWaveGroups.h"
#include "shelter/UnitsController.h"
#include "shelter/WavesController.h"

#include <algorithm>

namespace shelter {

namespace {

constexpr int groupsAtOnce = 2;     // of zombies
constexpr double idleTime = 1;      // seconds until the defenders strike a new group
constexpr double timeToGoHome = 3;  // seconds after the last blow, before the next group comes

}  // namespace

void ShelterRunner::OnTick(float seconds) {
    if (!isRunning) {
        return;
    }
    _units.Tick(seconds);
    _storage.totalSecondsSpentInMiniGame += seconds;
    _timeLeft -= seconds;
    if (_wasDealing && !IsDealingPhase()) {
        Pay();
    }
    if (_timeLeft <= 0) {
        ChangeGroups();
    }
    _wasDealing = IsDealingPhase();
    if (_wasDealing) {
        SimulateDamage(seconds / (_dealingPhaseEnd - idleTime) * _duration);
    }
}

// A hit brings as many coins as it does damage.
void ShelterRunner::SimulateDamage(double seconds) {
    const double damage = _units.TotalDamage() * seconds;
    _waves.ReceiveDamage(damage);
    _unpaidDamage += damage;
}

bool ShelterRunner::IsDealingPhase() const {
    return TimeSpent() > idleTime && TimeSpent() < _dealingPhaseEnd;
}

void ShelterRunner::Pay() {
    _economy.TryDeposit(_unpaidDamage);
    _unpaidDamage = 0;
    dealingPhaseEnded.Raise();
}

void ShelterRunner::ChangeGroups() {
    _playing = DrawGroups();
    _duration = 0;
    for (const int group : _playing) {
        _duration = std::max(_duration, _groups.Durations()[group]);
    }
    _timeLeft = _duration;
    _dealingPhaseEnd = _duration - timeToGoHome;
    _groups.Play(_playing);
}

// Leaves out those that have just played.
std::vector<int> ShelterRunner::DrawGroups() {
    std::vector<int> rested;
    for (int group = 0; group < static_cast<int>(_groups.Durations().size()); ++group) {
        if (std::ranges::count(_playing, group) == 0) {
            rested.push_back(group);
        }
    }
    return foundation::RandomItems(std::move(rested), groupsAtOnce, _random);
}

}  // namespace shelter

template<>
Type Describe<shelter::ShelterRunner>() {
    using namespace shelter;
    return Class<ShelterRunner>("Shelter.ShelterRunner")
        .Needs<UnitsController, WavesController, EconomyController, IWaveGroups, IRandom,
               persistence::GameDataStorage>();
}
