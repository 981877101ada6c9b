#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

#include <optional>

namespace definitions {
struct OfflineIncomeDef;
}
namespace foundation {
class TimeCheatPrevention;
}
namespace persistence {
struct GameDataStorage;
}
namespace shell {
class DefinitionsHolder;
}

namespace shelter {

class EconomyController;
class RewardedVideo;
class UnitsController;
class WavesController;

// Offers what the units have earned during an absence, until the player takes it: once, either plain or
// multiplied for a video.
class ShelterOfflineIncome final : public IInitialise {
public:
    ShelterOfflineIncome(Lifetime& scopeLife, const shell::DefinitionsHolder& definitions,
                         const foundation::TimeCheatPrevention& time,
                         const persistence::GameDataStorage& storage, UnitsController& units,
                         WavesController& waves, EconomyController& economy, RewardedVideo& video);

    void OnInitialise() override { CheckAbsence(); }
    void OnApplicationPause(bool paused);  // also when the program ends, even during a pause

    // The time since which the units' earnings haven't been paid.
    DateTime LastLeave() const;
    void SetLastLeave(DateTime time) { _lastLeave = time; }

    double SecondsOffered() const { return _secondsOffered; }  // 0 when nothing is offered
    double RewardVolume() const;                               // by the units' current levels

    void ReceiveCachedReward() { Pay(1); }
    Promise<> ReceiveCachedRewardWithAd();

    Signal<> offerChanged;  // there is one, it has grown, or it was taken

    Lifetime& life;

private:
    void CheckAbsence();
    void Pay(double multiplier);

    const definitions::OfflineIncomeDef& _definition;
    const foundation::TimeCheatPrevention& _time;
    const persistence::GameDataStorage& _storage;
    UnitsController& _units;
    WavesController& _waves;
    EconomyController& _economy;
    RewardedVideo& _video;
    std::optional<DateTime> _lastLeave;  // empty while everything is paid
    double _secondsOffered = 0;
    bool _isPaused = false;
};

}  // namespace shelter
