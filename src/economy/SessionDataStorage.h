#pragma once

#include "world/Unlocking.h"

#include <set>

namespace economy {

// What was already shown in this run of the program. It is never saved.
struct SessionDataStorage {
    std::set<int> shownOffers;  // ids of the shop's entries that came up by themselves
    world::NotifyShowState bonusLevelsBadge = world::NotifyShowState::None;
};

}  // namespace economy
