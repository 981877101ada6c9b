#pragma once

#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

class Localisation;

namespace updates {

class VersionRewardDialogView;

// Tells the player what an update of the game has brought, one dialog at a time. It gives nothing:
// GameUpdateActionsController decides who gets which gift, and only once. Nothing shows it yet: its dialog
// needs a line in app/LevelWindows.cpp.
class VersionRewardMediator {
public:
    VersionRewardMediator(Lifetime& scopeLife, shell::ViewContainer<VersionRewardDialogView> view,
                          const Localisation& texts)
        : life(scopeLife), _view(view), _texts(texts) {}

    // Terms of texts; the last may be empty. Done when the player has closed the dialog. Fails while another
    // one is open, and when the level has no such dialog.
    Promise<> ShowModalDialog(std::string titleTerm, std::string textTerm, std::string buttonTextTerm,
                              double hardReward, double fameReward, std::string extraRewardTextTerm);

    Lifetime& life;

private:
    shell::ViewContainer<VersionRewardDialogView> _view;
    const Localisation& _texts;
    bool _isOpen = false;
};

}  // namespace updates
