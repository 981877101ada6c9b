#include "definitions/Prestige.h"

#include "engine/core/Fields.h"

using namespace definitions;

void BasePrestigeVariantModel::Visit(Fields& f) {
    f("ResetCity", resetCity)("Rewards", rewards)("FameRewardPercentage", fameRewardPercentage);
}

void PrestigeVariantModel::Visit(Fields& f) {
    BasePrestigeVariantModel::Visit(f);
    f("Price", price);
}

void HardPrestigeVariantModel::Visit(Fields& f) {
    BasePrestigeVariantModel::Visit(f);
    f("HardPrice", hardPrice)("AdditionalHardPrice", additionalHardPrice);
}
Price HardPrestigeVariantModel::GetPrice(int hardPrestigeCount) const {
    return std::make_shared<HardCurrencyPrice>(hardPrice + additionalHardPrice * hardPrestigeCount);
}

void PrestigeConfig::Visit(Fields& f) {
    f("_firstPrestigeSoftCost", firstPrestigeSoftCost)("_prestigeGrowthPower", prestigeGrowthPower);
    f("_firstPrestigeIncomeMultiplier", firstPrestigeIncomeMultiplier);
    f("_firstPrestigeFameReward", firstPrestigeFameReward);
    f("hardPrestigeVariantModel", hardPrestigeVariantModel);
    f("videoPrestigeVariantModel", videoPrestigeVariantModel);
    f("freePrestigeVariantModel", freePrestigeVariantModel);
}
