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

// What the support asks a player for: the version of his game, and the ids by which it finds him. They stand
// in the settings and in his mail.
class SupportFacts {
public:
    SupportFacts(const persistence::IAuthController& account, const shell::GameGlobalConfig& config,
                 const Application& application, Localisation& texts, Maybe<IPlatformIds> platform)
        : _account(account), _config(config), _application(application), _texts(texts), _platform(platform) {}

    std::string Ids() const;  // a line each; empty in the partner's build: he knows his players by others
    void Show(SettingsView& view);  // from now on in the player's language, also when he chooses another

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
