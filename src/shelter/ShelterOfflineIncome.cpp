#include "shelter/ShelterOfflineIncome.h"

#include "definitions/Shelter.h"
#include "engine/core/Scope.h"
#include "foundation/TimeCheatPrevention.h"
#include "persistence/GameDataStorage.h"
#include "shell/DefinitionsHolder.h"
#include "shelter/EconomyController.h"
#include "shelter/RewardedVideo.h"
#include "shelter/UnitsController.h"
#include "shelter/WavesController.h"

#include <cmath>

namespace shelter {

ShelterOfflineIncome::ShelterOfflineIncome(Lifetime& scopeLife, const shell::DefinitionsHolder& definitions,
                                           const foundation::TimeCheatPrevention& time,
                                           const persistence::GameDataStorage& storage,
                                           UnitsController& units, WavesController& waves,
                                           EconomyController& economy, RewardedVideo& video)
    : life(scopeLife),
      _definition(definitions.Get<definitions::ShelterMiniGameDef>().offlineIncomeDef),
      _time(time),
      _storage(storage),
      _units(units),
      _waves(waves),
      _economy(economy),
      _video(video) {}

DateTime ShelterOfflineIncome::LastLeave() const { return _lastLeave.value_or(_time.GetDateTimeUTC()); }

// Without boosts: one of a minute mustn't count for a whole night, and may end before the player is paid.
double ShelterOfflineIncome::RewardVolume() const { return _units.PureDamage() * _secondsOffered; }

// Time that is still offered counts towards the new absence.
void ShelterOfflineIncome::OnApplicationPause(bool paused) {
    if (paused && !_isPaused) {
        _lastLeave = _time.GetDateTimeUTC() - Duration::Seconds(_secondsOffered);
    } else if (!paused) {
        CheckAbsence();
    }
    _isPaused = paused;
}

// A short absence earns nothing, and a long one no more than the hours that the data names.
void ShelterOfflineIncome::CheckAbsence() {
    const int most = static_cast<int>(std::ceil(_definition.maxHours * Duration::secondsInHour));
    const double seconds = _time.GetSecondsSinceTimeUTC(LastLeave(), most);
    if (seconds >= _definition.minOfflineTimeInSecondsForReward && !_storage.miniGameRequirePresentation) {
        _secondsOffered = seconds;
    }
    if (_secondsOffered > 0) {
        offerChanged.Raise();
    } else {
        _lastLeave.reset();
    }
}

Promise<> ShelterOfflineIncome::ReceiveCachedRewardWithAd() {
    if (co_await _video.Watch(_definition.adPlacementId)) {
        Pay(_definition.rewardWithAdMultiplier);
    }
}

void ShelterOfflineIncome::Pay(double multiplier) {
    if (_secondsOffered == 0) {
        return;  // it was taken during the video
    }
    const double reward = RewardVolume() * multiplier;
    _secondsOffered = 0;
    _lastLeave.reset();
    _economy.Gift(reward);
    _waves.ReceiveDamage(reward);
    offerChanged.Raise();
}

}  // namespace shelter

template<>
Type Describe<shelter::ShelterOfflineIncome>() {
    using namespace shelter;
    return Class<ShelterOfflineIncome>("Shelter.ShelterOfflineIncome")
        .Needs<Lifetime, shell::DefinitionsHolder, foundation::TimeCheatPrevention,
               persistence::GameDataStorage, UnitsController, WavesController, EconomyController,
               RewardedVideo>();
}
