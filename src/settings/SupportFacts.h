#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"

#include <string>

class Localisation;
struct Application;

namespace persistence {
class IAuthController;
}

namespace shell {
struct GameGlobalConfig;
}

namespace settings {

class IPlatformIds;
class SettingsView;

// What support asks a player for: the version of the game, and the ids that identify the player. They are in
// the settings and in the player's mail.
class SupportFacts {
public:
    SupportFacts(const persistence::IAuthController& account, const shell::GameGlobalConfig& config,
                 const Application& application, Localisation& texts, Maybe<IPlatformIds> platform)
        : _account(account), _config(config), _application(application), _texts(texts), _platform(platform) {}

    std::string Ids() const;        // one per line; empty in the partner's build, which has other ids
    void Show(SettingsView& view);  // from now on in the player's language, even when that changes

private:
    void Write(SettingsView& view) const;

    const persistence::IAuthController& _account;
    const shell::GameGlobalConfig& _config;
    const Application& _application;
    Localisation& _texts;
    Maybe<IPlatformIds> _platform;
    Phase _shown;
};

}  // namespace settings
