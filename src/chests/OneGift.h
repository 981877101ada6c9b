#pragma once

#include "definitions/IReward.h"

namespace chests {

// Puts all rewards together, so that the player sees them at once: in the last chest, or if there is none, in
// a pack, which has one notice. Null when there is nothing.
definitions::Reward OneGift(definitions::RewardList rewards);

}  // namespace chests
