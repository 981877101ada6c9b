#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/EnumName.h"
#include "engine/core/Promise.h"

#include <memory>
#include <optional>
#include <string>

class Fields;

namespace persistence {

class IProfileData;

enum class RemoteLoginPlatform { iOS, Android, Standalone };
constexpr EnumName remoteLoginPlatformNames[] = {{"iOS", 0}, {"Android", 1}, {"Standalone", 2}};
constexpr std::span<const EnumName> NamesOf(RemoteLoginPlatform) { return remoteLoginPlatformNames; }

enum class RemoteLoginType { Anonymous, Facebook, GooglePlay, AppCenter, Apple };
constexpr EnumName remoteLoginTypeNames[] = {
    {"Anonymous", 0}, {"Facebook", 1}, {"GooglePlay", 2}, {"AppCenter", 3}, {"Apple", 4}};
constexpr std::span<const EnumName> NamesOf(RemoteLoginType) { return remoteLoginTypeNames; }

// An account outside of the game to which a profile belongs.
struct RemoteUserId {
    void Visit(Fields& f);
    bool IsValid() const { return !login.empty(); }
    std::string ToText() const;  // [Android: GooglePlay/12345]

    RemoteLoginPlatform platform = RemoteLoginPlatform::Android;
    RemoteLoginType loginType = RemoteLoginType::Anonymous;
    std::string login;
};

// Signs in with one kind of account.
class IUserLoginProvider {
public:
    virtual ~IUserLoginProvider() = default;

    virtual RemoteLoginType Type() const = 0;
    virtual Promise<> InitializeAsync() = 0;
    virtual Promise<RemoteUserId> DoLoginAsync() = 0;
    virtual Promise<bool> RefreshLoginAsync(RemoteUserId existingId) = 0;  // whether it is still valid
    virtual void Logout() = 0;
};

// For an IRemoteStorageService, which no build has yet. Times are in seconds.
struct CloudSaveSettings {
    void Visit(Fields& f);

    int maxSaveSizeBytes = 1 << 20;
    float readOperationTimeoutSec = 3;
    float writeOperationTimeoutSec = 10;
    float otherOperationTimeoutSec = 3;
    std::string storageUrl;
    std::string fileName = "saves/{0}/{1}.save";  // the kind of the account and its login
    float uploadIntervalSec = 30;
    float minimalIntervalSec = 5;
};

// Keeps profiles by their accounts.
class IRemoteStorageService {
public:
    virtual ~IRemoteStorageService() = default;

    virtual std::optional<DateTime> LastUploadTimeUtc() const = 0;
    virtual Promise<> InitializeAsync() = 0;
    virtual void SetRemoteLogin(const RemoteUserId& id) = 0;
    virtual void ClearRemoteLogin() = 0;
    virtual Promise<> SerializeAsync(std::shared_ptr<const IProfileData> profile) = 0;
    virtual Promise<std::shared_ptr<IProfileData>> DeserializeAsync() = 0;
};

}  // namespace persistence
