#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"

namespace definitions {

// What a player gets for starting a city over to gain fame. Nothing uses it yet.
struct BasePrestigeVariantModel {
    void Visit(Fields& f);

    bool resetCity = false;
    RewardList rewards;
    int fameRewardPercentage = 0;
};

struct PrestigeVariantModel final : BasePrestigeVariantModel {
    void Visit(Fields& f);

    Price price;
};

// Costs more each time.
struct HardPrestigeVariantModel final : BasePrestigeVariantModel {
    void Visit(Fields& f);
    Price GetPrice(int hardPrestigeCount) const;

    double hardPrice = 0;
    double additionalHardPrice = 0;
};

struct PrestigeConfig {
    void Visit(Fields& f);

    double firstPrestigeSoftCost = 1e9;
    int prestigeGrowthPower = 3;
    int firstPrestigeIncomeMultiplier = 10;
    int firstPrestigeFameReward = 1000;
    HardPrestigeVariantModel hardPrestigeVariantModel;
    PrestigeVariantModel videoPrestigeVariantModel;
    PrestigeVariantModel freePrestigeVariantModel;
};

}  // namespace definitions
