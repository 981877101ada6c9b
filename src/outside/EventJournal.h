#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Turns.h"

#include <string_view>

namespace sdk {
class EventData;
class PlatformSDKHolder;
}  // namespace sdk
namespace shell {
struct GameGlobalConfig;
}

namespace outside {

// A file that shows what the services hear during a game: `./play --journal FILE`. It has one line for each
// event, in order: the service, the event, and what is reported about it, but not who plays.
class EventJournal final : public IInitialise {
public:
    EventJournal(Lifetime& scopeLife, const shell::GameGlobalConfig& config,
                 Maybe<sdk::PlatformSDKHolder> platform)
        : life(scopeLife), _config(config), _platform(platform) {}

    void OnInitialise() override;
    void Write(std::string_view service, std::string_view event, const sdk::EventData& facts) const;

    Lifetime& life;

private:
    const shell::GameGlobalConfig& _config;
    Maybe<sdk::PlatformSDKHolder> _platform;
};

}  // namespace outside
