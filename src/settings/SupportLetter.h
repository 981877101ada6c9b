#pragma once

#include "engine/core/Promise.h"

#include <string>

class IDevice;
class Localisation;
struct Application;

namespace economy {
class LevelsService;
}

namespace persistence {
class PlayerGlobalsService;
}

namespace shell {
struct GameGlobalConfig;
}

namespace ui {
class SystemDialogMediator;
}

namespace settings {

// A player's mail to support, with the save attached.
class SupportLetter {
public:
    SupportLetter(Lifetime& scopeLife, IDevice& device, const Application& application,
                  const shell::GameGlobalConfig& config, const economy::LevelsService& levels,
                  const persistence::PlayerGlobalsService& globals, const Localisation& texts,
                  ui::SystemDialogMediator& dialogs)
        : life(scopeLife),
          _device(device),
          _application(application),
          _config(config),
          _levels(levels),
          _globals(globals),
          _texts(texts),
          _dialogs(dialogs) {}

    // Another letter has to wait until the mail program has taken this one. The ids say who writes.
    void Write(const std::string& ids);

    Lifetime& life;

private:
    Promise<> HandOver(std::string ids);
    std::string ClientInfo() const;  // the first lines of the mail
    std::string Attachment() const;  // its path; empty, and logged, when there is none

    IDevice& _device;
    const Application& _application;
    const shell::GameGlobalConfig& _config;
    const economy::LevelsService& _levels;
    const persistence::PlayerGlobalsService& _globals;
    const Localisation& _texts;
    ui::SystemDialogMediator& _dialogs;
    Promise<> _letter;
};

}  // namespace settings
