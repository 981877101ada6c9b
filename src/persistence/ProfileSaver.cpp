#include "persistence/ProfileSaver.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/DeviceClock.h"
#include "persistence/IGameController.h"
#include "persistence/PlayerProfileService.h"

namespace persistence {

ProfileSaver::ProfileSaver(Lifetime& scopeLife, PlayerProfileService& profileService,
                           IGameController& gameController, const IDeviceClock& clock)
    : life(scopeLife),
      _profileService(profileService),
      _gameController(gameController),
      _clock(clock),
      _nextTurn(clock.SinceBoot()) {}

bool ProfileSaver::TakeTurn() {
    constexpr double secondsBetweenTurns = 60;  // how often a save is sent to the server
    const Duration now = _clock.SinceBoot();
    if (!_needSave || now <= _nextTurn) {
        return false;
    }
    _nextTurn = now + Duration::Seconds(secondsBetweenTurns);
    return true;
}

// The mark is cleared before sending, so that a save made meanwhile sets it again.
Promise<NetworkResult> ProfileSaver::SaveProfileAsync() {
    _needSave = false;
    LogInfo(">>> [ProfileController] sending profile to the server IN PROGRESS");
    const NetworkResult result =
        co_await _gameController.SaveStateAsync(_profileService.SerializeProfileToJson());
    if (result == NetworkResult::Ok) {
        LogInfo(">>> [ProfileController] sending profile to the server COMPLETED");
    } else {
        _needSave = true;
    }
    co_return result;
}

}  // namespace persistence

template<>
Type Describe<persistence::ProfileSaver>() {
    return Class<persistence::ProfileSaver>("Persistence.ProfileSaver")
        .Needs<Lifetime, persistence::PlayerProfileService, persistence::IGameController, IDeviceClock>();
}
