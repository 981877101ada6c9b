#pragma once

#include "definitions/IReward.h"

namespace chests {

// All of them in the last chest, so that the player takes out everything at once. Without one they are a
// pack, which has one notice.
definitions::RewardList InOneChest(definitions::RewardList rewards);

}  // namespace chests
