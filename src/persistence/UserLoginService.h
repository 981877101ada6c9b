#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Signal.h"
#include "foundation/StoredValue.h"
#include "persistence/RemoteLogin.h"

#include <optional>

namespace persistence {

// Remembers the account that the player has signed in with, and tells the remote storage. It has nothing to
// do with the game server, which knows the player by the device.
class UserLoginService {
public:
    UserLoginService(Lifetime& scopeLife, Preferences& preferences, Every<IUserLoginProvider> providers,
                     Maybe<IRemoteStorageService> remoteStorage);

    const std::optional<RemoteUserId>& UserId() const { return _userId; }
    Signal<> changedUserId;  // only raised with a remote storage

    Promise<> InitializeAsync();                        // finds the account of the last run
    Promise<> DoLoginAsync(RemoteLoginType loginType);  // cancelled without a provider for it
    void LogOut();

    Lifetime& life;

private:
    IUserLoginProvider* ProviderOf(RemoteLoginType loginType) const;
    Promise<> Initialize(IUserLoginProvider& provider);
    Promise<bool> RestoreLogin();
    void TellStorage();

    foundation::StoredValue<RemoteUserId> _remoteUserId;
    Every<IUserLoginProvider> _providers;
    Maybe<IRemoteStorageService> _remoteStorage;
    IUserLoginProvider* _activeProvider = nullptr;
    std::optional<RemoteUserId> _userId;
};

}  // namespace persistence
