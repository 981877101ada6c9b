#pragma once

#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

class Preferences;

namespace tutorial {

class BlackoutScreenView;
class TapGuide;

// Shows players of an event once where their rank is. All else is dark meanwhile.
class RankHint {
public:
    RankHint(Lifetime& scopeLife, TapGuide& guide, shell::ViewContainer<BlackoutScreenView> blackout,
             Preferences& preferences)
        : life(scopeLife), _guide(guide), _blackout(blackout), _preferences(preferences) {}

    bool IsDue() const;
    Promise<bool> Show(Lifetime& hint);

    Lifetime& life;

private:
    TapGuide& _guide;
    shell::ViewContainer<BlackoutScreenView> _blackout;
    Preferences& _preferences;
};

}  // namespace tutorial
