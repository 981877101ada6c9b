#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "persistence/IReconnectWindow.h"
#include "persistence/NetworkResult.h"

#include <string>

class Clock;

namespace shell {
struct GameGlobalConfig;
}

namespace persistence {

class IAuthController;
class IGameController;
class PlayerProfileService;
class ProfileSaver;
class SerializationService;

// Brings the player's game into memory at the start: from this device or from the game server, whichever is
// newer. From then on play is saved automatically every few seconds, but only other saves update the server's
// copy. A build for a partner, or one without a server, keeps the game on the device only.
class ProfileController {
public:
    ProfileController(Lifetime& scopeLife, PlayerProfileService& profileService,
                      SerializationService& serializationService, ProfileSaver& profileSaver,
                      IAuthController& authController, IGameController& gameController,
                      Maybe<IReconnectWindow> reconnectWindow, const shell::GameGlobalConfig& config,
                      Clock& clock);

    // Does everything from the sign-in to the restored game. While the server can't be reached, it goes on
    // only when the player wants to try again.
    Promise<> LoadAsync();
    bool IsNewUser() const { return _isNewUser; }  // after LoadAsync

    // Deletes the player's account: the save is deleted here and on the server. Done when the server has done
    // so: its copy would come back otherwise. Nothing is saved any more, so the program has to end then.
    Promise<> DeleteAsync();

    Lifetime& life;

private:
    enum class ServerCopy { Known, Ignored };

    bool HasServer() const;
    Promise<> TryLoginAsync(double leastSeconds);
    Promise<> TryLoadProfileAsync();
    Promise<ServerCopy> CompareWithServer(bool isCreated);
    Promise<bool> Use(std::string serverProfile, bool isCreated);
    Promise<> RunSavingScheduler();
    Promise<> SavePlay();
    Promise<> SaveOnServer();
    Promise<> WaitForPlayer(double leastSeconds);

    PlayerProfileService& _profileService;
    SerializationService& _serializationService;
    ProfileSaver& _profileSaver;
    IAuthController& _authController;
    IGameController& _gameController;
    Maybe<IReconnectWindow> _reconnectWindow;
    const shell::GameGlobalConfig& _config;
    Clock& _clock;
    bool _isNewUser = false;
};

}  // namespace persistence
