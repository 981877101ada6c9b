#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Promise.h"
#include "persistence/NetworkResult.h"

class IDeviceClock;

namespace persistence {

class IGameController;
class PlayerProfileService;

// Knows whether the game server still lacks a save and when it is due, and sends the profile there.
class ProfileSaver {
public:
    ProfileSaver(Lifetime& scopeLife, PlayerProfileService& profileService, IGameController& gameController,
                 const IDeviceClock& clock);

    void MarkNeedSave() { _needSave = true; }
    bool TakeTurn();  // true when it is time to send what the server lacks, at most once a minute

    // Sends the profile as it is at the call.
    Promise<NetworkResult> SaveProfileAsync();

    Lifetime& life;

private:
    PlayerProfileService& _profileService;
    IGameController& _gameController;
    const IDeviceClock& _clock;
    Duration _nextTurn;  // since the device was started
    bool _needSave = false;
};

}  // namespace persistence
