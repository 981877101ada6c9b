#pragma once

#include "engine/core/Promise.h"
#include "persistence/NetworkResult.h"

namespace persistence {

class IGameController;
class PlayerProfileService;

// Knows whether the game server still lacks a save, and sends the profile there.
class ProfileSaver {
public:
    ProfileSaver(Lifetime& scopeLife, PlayerProfileService& profileService, IGameController& gameController)
        : life(scopeLife), _profileService(profileService), _gameController(gameController) {}

    bool NeedSave() const { return _needSave; }
    void MarkNeedSave() { _needSave = true; }

    // The profile as it is at the call.
    Promise<NetworkResult> SaveProfileAsync();

    Lifetime& life;

private:
    PlayerProfileService& _profileService;
    IGameController& _gameController;
    bool _needSave = false;
};

}  // namespace persistence
