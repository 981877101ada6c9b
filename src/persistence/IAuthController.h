#pragma once

#include "engine/core/Promise.h"
#include "persistence/NetworkResult.h"

#include <cstdint>
#include <string>

namespace persistence {

enum class PlatformType { None, GooglePlay, Apple, Facebook, DeviceId };

struct VersionCheckResponseArgs;

// The player's identity on the game server, for this run. Everything is empty before the first sign-in, and a
// failed one changes nothing.
class IAuthController {
public:
    virtual ~IAuthController() = default;

    virtual const std::string& GameServerUri() const = 0;
    virtual const std::string& SessionId() const = 0;
    virtual std::int64_t UserId() const = 0;

    virtual Promise<NetworkResult> DoLoginAsync() = 0;

    // Links an account of another platform to the same player.
    virtual Promise<NetworkResult> UpdateLinkAsync(PlatformType platform, std::string platformId) = 0;

    // The oldest version of the game that may still be played.
    virtual Promise<DataResult<VersionCheckResponseArgs>> CheckVersionAsync() = 0;
};

}  // namespace persistence
