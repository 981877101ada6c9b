#include "persistence/ProfileController.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "persistence/IAuthController.h"
#include "persistence/IGameController.h"
#include "persistence/PlayerProfileService.h"
#include "persistence/ProfileSaver.h"
#include "persistence/SerializationService.h"
#include "shell/GameGlobalConfig.h"

namespace persistence {

namespace {

using enum SerializationScope;

// The fewest seconds that the reconnect window stays when the game server doesn't answer.
constexpr double leastWaitAtStart = 1;
constexpr double leastWaitInGame = 2;
constexpr int framesBetweenChecks = 100;  // whether it is time to save
// The longest time without a save; the check and the write to the disk can add two seconds.
constexpr int mostSecondsUnsaved = 8;
constexpr int mostFailedLoads = 3;  // of the server's save, before the game goes on with its own

constexpr SerializationTag deleted("Deleted", {System, Global, GameDataStorage, Location, MiniGame});

}  // namespace

ProfileController::ProfileController(Lifetime& scopeLife, PlayerProfileService& profileService,
                                     SerializationService& serializationService, ProfileSaver& profileSaver,
                                     IAuthController& authController, IGameController& gameController,
                                     Maybe<IReconnectWindow> reconnectWindow,
                                     const shell::GameGlobalConfig& config, Clock& clock)
    : life(scopeLife),
      _profileService(profileService),
      _serializationService(serializationService),
      _profileSaver(profileSaver),
      _authController(authController),
      _gameController(gameController),
      _reconnectWindow(reconnectWindow),
      _config(config),
      _clock(clock) {}

bool ProfileController::HasServer() const {
    return _config.IsGeneralBuild() && !_config.uris.authServerUriProd.empty();
}

Promise<> ProfileController::LoadAsync() {
    if (HasServer()) {
        co_await TryLoginAsync(leastWaitAtStart);
        co_await TryLoadProfileAsync();
    } else {
        _isNewUser = co_await _profileService.LoadOrCreateLocalProfileAsync();
        _serializationService.Deserialize();
    }
    SavePlay();
}

// The player is told that the connection is lost as soon as one sign-in has failed.
Promise<> ProfileController::TryLoginAsync(double leastSeconds) {
    while (co_await _authController.DoLoginAsync() != NetworkResult::Ok) {
        co_await WaitForPlayer(leastSeconds);
    }
}

// Waits until the player taps the button of the reconnect window, or just this long where there is no such
// window.
Promise<> ProfileController::WaitForPlayer(double leastSeconds) {
    return _reconnectWindow ? _reconnectWindow->WaitForPlayer(leastSeconds) : _clock.Game(leastSeconds);
}

// When the server's copy could not be compared, it may be the better one: then this run must not replace it.
Promise<> ProfileController::TryLoadProfileAsync() {
    const bool isCreated = co_await _profileService.LoadOrCreateLocalProfileAsync();
    const ServerCopy copy = co_await CompareWithServer(isCreated);
    _serializationService.Deserialize();
    if (copy == ServerCopy::Known) {
        _serializationService.onSerializationCompleted.Subscribe(life,
                                                                 [this] { _profileSaver.MarkNeedSave(); });
        RunSavingScheduler();
    }
}

Promise<ProfileController::ServerCopy> ProfileController::CompareWithServer(bool isCreated) {
    for (int failures = 1;; ++failures) {
        const DataResult<std::string> loaded = co_await _gameController.LoadStateAsync();
        if (loaded.Success() && co_await Use(loaded.data, isCreated)) {
            co_return ServerCopy::Known;
        }
        if (loaded.Success() && failures >= mostFailedLoads) {
            LogError(">>> [ProfileController] nobody can read the server's copy: the next one replaces it");
            _profileService.KeepServerCopy(loaded.data);
            _isNewUser = isCreated;
            co_return ServerCopy::Known;
        }
        if (!isCreated && failures >= mostFailedLoads) {
            LogWarning(">>> [ProfileController] goes on without the server");
            co_return ServerCopy::Ignored;
        }
        co_await WaitForPlayer(leastWaitAtStart);
        if (loaded.networkResult == NetworkResult::InvalidSession) {
            co_await TryLoginAsync(leastWaitAtStart);
        }
    }
}

// False when the text isn't a profile.
Promise<bool> ProfileController::Use(std::string serverProfile, bool isCreated) {
    if (serverProfile.empty()) {
        _isNewUser = isCreated;
        if (co_await _profileSaver.SaveProfileAsync() != NetworkResult::Ok) {
            LogError(">>> [ProfileController] problem with first time saving");
        }
        co_return true;
    }
    using enum PlayerProfileService::ServerCopy;
    LogInfo(">>> [ProfileController] reading profile from the server");
    const auto copy = _profileService.TryReplaceProfileFromJson(serverProfile);
    if (copy == Unreadable) {
        co_return false;
    }
    LogInfo(copy == Taken ? ">>> [ProfileController] Uses profile from server"
                          : ">>> [ProfileController] Uses local profile");
    _isNewUser = isCreated && copy == NotNewer;  // then the server's copy is empty, after a deletion
    co_return true;
}

// Without this, a player who buys nothing for a while would lose that play when the program dies.
Promise<> ProfileController::SavePlay() {
    int saved = 0;
    for (int seconds = 0;; ++seconds) {
        if (const int index = _profileService.LocalRawData()->index; index != saved) {
            saved = index;
            seconds = 0;
        }
        if (seconds >= mostSecondsUnsaved) {
            _serializationService.SerializePlay();
        }
        co_await _clock.Real(1);
    }
}

Promise<> ProfileController::RunSavingScheduler() {
    LogInfo(">>> [ProfileController] Profile saving scheduler task was run");
    for (;;) {
        co_await _clock.Frames(framesBetweenChecks);
        if (!_profileSaver.TakeTurn()) {
            continue;
        }
        try {
            co_await SaveOnServer();
        } catch (const std::exception&) {
            LogException(std::current_exception(), "ProfileController");
        }
    }
}

// When the session has expired the player is signed in again. Any other failure is made up for at the next
// turn.
Promise<> ProfileController::SaveOnServer() {
    if (co_await _profileSaver.SaveProfileAsync() != NetworkResult::InvalidSession) {
        co_return;
    }
    co_await TryLoginAsync(leastWaitInGame);
    if (co_await _profileSaver.SaveProfileAsync() != NetworkResult::Ok) {
        LogError("Error! Saving the profile with second attempt failed");
    }
}

Promise<> ProfileController::DeleteAsync() {
    _serializationService.EnableTag(deleted, Operation::Write, false);
    _profileService.DeleteAll();
    while (HasServer() && co_await _profileSaver.SaveProfileAsync() != NetworkResult::Ok) {
        co_await WaitForPlayer(leastWaitInGame);
    }
}

}  // namespace persistence

template<>
Type Describe<persistence::ProfileController>() {
    using namespace persistence;
    return Class<ProfileController>("Persistence.ProfileController")
        .Needs<Lifetime, PlayerProfileService, SerializationService, ProfileSaver, IAuthController,
               IGameController, Maybe<IReconnectWindow>, shell::GameGlobalConfig, Clock>();
}
