#include "persistence/UserLoginService.h"

#include "engine/core/Failure.h"
#include "engine/core/Log.h"

namespace persistence {

namespace {

void Log(std::string_view text) { LogInfo("[UserLoginService] " + std::string(text)); }

}  // namespace

UserLoginService::UserLoginService(Lifetime& scopeLife, Preferences& preferences,
                                   Every<IUserLoginProvider> providers,
                                   Maybe<IRemoteStorageService> remoteStorage)
    : life(scopeLife),
      _remoteUserId(preferences, "UserLoginService.RemoteUserId", {}),
      _providers(providers),
      _remoteStorage(remoteStorage) {}

IUserLoginProvider* UserLoginService::ProviderOf(RemoteLoginType loginType) const {
    for (IUserLoginProvider* provider : _providers) {
        if (provider->Type() == loginType) {
            return provider;
        }
    }
    return nullptr;
}

Promise<> UserLoginService::InitializeAsync() {
    _userId.reset();
    if (_providers.size() == 0) {
        Log("no providers found - exiting!");
        co_return;
    }
    std::vector<Promise<>> starts;
    for (IUserLoginProvider* provider : _providers) {
        starts.push_back(Initialize(*provider));
    }
    co_await All(starts);
    if (!co_await RestoreLogin()) {
        LogWarning("[UserLoginService] login is not restored (no internet?)");
    }
}

// A provider that fails doesn't stop the others.
Promise<> UserLoginService::Initialize(IUserLoginProvider& provider) {
    const std::string name(NameOf(provider.Type()));
    Log(name + " initializing");
    try {
        co_await provider.InitializeAsync();
        Log(name + " initialization OK");
    } catch (const std::exception&) {
        LogException(std::current_exception(), "[UserLoginService] Error initializing: " + name);
    }
}

Promise<bool> UserLoginService::RestoreLogin() {
    const RemoteUserId stored = _remoteUserId.Get();
    if (!stored.IsValid()) {
        _remoteUserId.Clear();
        co_return false;
    }
    _userId = stored;
    _activeProvider = ProviderOf(stored.loginType);
    if (!_activeProvider || !co_await _activeProvider->RefreshLoginAsync(stored)) {
        co_return false;
    }
    Log("use stored Login=" + stored.ToText());
    TellStorage();
    co_return true;
}

Promise<> UserLoginService::DoLoginAsync(RemoteLoginType loginType) {
    IUserLoginProvider* const provider = ProviderOf(loginType);
    if (!provider) {
        LogError("[UserLoginService] cannot find provider with id=" + std::string(NameOf(loginType)));
        throw Cancelled();
    }
    Log("Logging in into " + std::string(NameOf(loginType)));
    const RemoteUserId id = co_await provider->DoLoginAsync();
    Log("Login=" + id.ToText());
    if (!id.IsValid()) {
        _userId.reset();
        co_return;
    }
    _userId = id;
    _activeProvider = provider;
    _remoteUserId.Set(id);
    TellStorage();
}

void UserLoginService::LogOut() {
    if (_activeProvider) {
        _activeProvider->Logout();
    }
    _activeProvider = nullptr;
    _userId.reset();
    _remoteUserId.Clear();
    TellStorage();
}

void UserLoginService::TellStorage() {
    if (!_remoteStorage) {
        LogError("No remote storage found!");
        return;
    }
    changedUserId.Raise();
    if (_userId) {
        _remoteStorage->SetRemoteLogin(*_userId);
    } else {
        _remoteStorage->ClearRemoteLogin();
    }
}

}  // namespace persistence

template<>
Type Describe<persistence::UserLoginService>() {
    using namespace persistence;
    return Class<UserLoginService>("Persistence.UserLoginService")
        .Needs<Lifetime, Preferences, Every<IUserLoginProvider>, Maybe<IRemoteStorageService>>();
}
