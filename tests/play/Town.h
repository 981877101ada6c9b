#pragma once

#include "Session.h"

namespace play {

// A city with all its rules, as players find it when they come there for the first time:
//
//     Town town;      // the first one
//     town.Play(60);
class Town : private Machine, public Session {
public:
    explicit Town(int level = 1);
};

}  // namespace play
