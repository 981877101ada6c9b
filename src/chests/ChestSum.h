#pragma once

#include "definitions/Chests.h"
#include "foundation/ScientificNotation.h"

namespace chests {

// What several rules of a chest give together, as told before it is opened.
struct ChestSum {
    double min = 0;
    double max = 0;
    bool hasRandom = false;

    void Add(const definitions::ChestConditional& rule) {
        rule.CollectMinSum(min, hasRandom);
        rule.CollectMax(max);
    }
    void Add(const ChestSum& other) {
        min += other.min;
        max += other.max;
        hasRandom = hasRandom || other.hasRandom;
    }
    std::string AtLeast() const { return foundation::FormatRewardValue(min, hasRandom); }
    std::string Between() const { return foundation::FormatRewardValue(min, max, hasRandom); }
};

}  // namespace chests
