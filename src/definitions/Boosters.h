#pragma once

#include <string>
#include <string_view>
#include <vector>

class Fields;

namespace definitions {

// Multiplies the income of all buildings for a while.
struct BoosterDef {
    void Visit(Fields& f);
    float DurationInSec() const;  // the largest float for one that never ends

    std::string id;
    int durationInMin = 0;      // how long it lasts, even while the game is closed
    float multiplier = 0;       // how strong it is
    bool isMultiplier = false;  // whether it multiplies the sum of the others, or is added to it
    bool isInfinitive = false;  // it never ends
    std::string viewName;
};

struct BoostersDef {
    void Visit(Fields& f);
    const BoosterDef& IncomeBoost(int tier) const;  // from 0: how many videos were watched before

    static constexpr std::string_view incomeBoosts[] = {"AdIncomeBoosterX2", "AdIncomeBoosterX4",
                                                        "AdIncomeBoosterX8"};

    std::vector<BoosterDef> items;
};

}  // namespace definitions
