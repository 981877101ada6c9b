#pragma once

#include "persistence/IAuthController.h"

struct Application;
class Fields;
class IDevice;
class Web;

namespace persistence {

struct AuthResponseArgs {
    void Visit(Fields& f);

    std::string sessionId;
    std::string serverUri;  // where the player's game is kept
    std::int64_t userId = 0;
};

struct VersionCheckResponseArgs {
    void Visit(Fields& f);

    std::string minVersion;
};

// Signs the player in to the game server, which knows players by their device. An answer that can't be read
// is an UnknownError.
class AuthDispatcher {
public:
    AuthDispatcher(Lifetime& scopeLife, Web& web, const Application& application, const IDevice& device)
        : life(scopeLife), _web(web), _application(application), _device(device) {}

    Promise<DataResult<AuthResponseArgs>> DoLoginAsync(std::string authUri);
    Promise<NetworkResult> UpdateLinkAsync(PlatformType platform, std::string platformId, std::string authUri,
                                           std::string sessionId);
    Promise<DataResult<VersionCheckResponseArgs>> CheckVersionAsync(PlatformType platform,
                                                                    std::string authUri);

    Lifetime& life;

private:
    std::string AuthArgs() const;

    Web& _web;
    const Application& _application;
    const IDevice& _device;
};

}  // namespace persistence
