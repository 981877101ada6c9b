#pragma once

#include "definitions/Chests.h"
#include "foundation/ScientificNotation.h"

#include <cmath>

namespace chests {

// What several rules of a chest give together, for those who look before it is opened.
struct ChestSum {
    double min = 0;
    double max = 0;
    bool hasRandom = false;

    void Add(const definitions::ChestConditional& rule) {
        rule.CollectMinSum(min, hasRandom);
        rule.CollectMax(max);
    }
    void AddCards(const definitions::ChestConditional& rule) {  // whole ones, as when it is opened
        const bool isRange = rule.mode == definitions::RandomGeneratorMode::MinMax;
        Add({rule.mode, std::trunc(rule.value1), isRange ? std::trunc(rule.value2) : rule.value2});
    }
    std::string AtLeast() const { return foundation::FormatRewardValue(min, hasRandom); }
    std::string Between() const { return foundation::FormatRewardValue(min, max, hasRandom); }
};

}  // namespace chests
