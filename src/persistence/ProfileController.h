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
// newer. From then on play is saved by itself every few seconds, and the server's copy follows other saves. A
// build for a partner, and one that knows no server, keeps the game on the device alone.
class ProfileController {
public:
    ProfileController(Lifetime& scopeLife, PlayerProfileService& profileService,
                      SerializationService& serializationService, ProfileSaver& profileSaver,
                      IAuthController& authController, IGameController& gameController,
                      Maybe<IReconnectWindow> reconnectWindow, const shell::GameGlobalConfig& config,
                      Clock& clock);

    // Everything from the sign-in to the restored game. As long as the server can't be reached it goes on
    // only when the player wants to try again.
    Promise<> LoadAsync();
    bool IsNewUser() const { return _isNewUser; }  // after that

    // Deletes the player's account: his save is forgotten here and on the server. Done when the server has
    // done so: its copy would come back otherwise. Nothing is saved any more, so the program has to end then.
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
