#pragma once

#include "engine/core/Promise.h"
#include "persistence/RemoteLogin.h"

namespace account {

// Signs in with an account and brings the player's profile in line with the one that belongs to it.
class IRemoteProfileController {
public:
    virtual ~IRemoteProfileController() = default;

    virtual Promise<> LoginAndSyncProfileAsync(persistence::RemoteLoginType login) = 0;
};

}  // namespace account
