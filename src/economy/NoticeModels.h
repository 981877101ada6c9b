#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/Callback.h"

#include <memory>
#include <string>

namespace definitions {
struct BaseBuildingModel;
struct ManagersCardReward;
}  // namespace definitions

// The contents of notices, except those of rewards.
namespace economy {

// Any news. The texts are translated already.
struct CustomNoticeModel {
    static constexpr const char* defaultTitle = "Notice/DefaultTitle";  // the term for the usual title

    std::string imageName;
    std::string title;
    std::string name;  // without one there is no description either
    std::string desc;
    Callback<void()> onComplete;  // also when it could not be shown
};

struct WelcomeBackNoticeRewardModel {
    BigInt summaryBonus;
    int multiplier = 1;
};

struct AdsBoosterNoticeRewardModel {
    int multiplier = 1;
};

// A manager's cards have come. They are news if they are the first ones.
struct ManagerNoticeModel {
    std::shared_ptr<const definitions::ManagersCardReward> cards;
    bool wasMissed = false;  // they were news, but the game ended before the player read of it
};

// Levels that a building got for free.
struct ExtraBuildingLevelNoticeRewardModel {
    const definitions::BaseBuildingModel* buildingModel = nullptr;
    int countLevels = 0;
};

}  // namespace economy
