#include "definitions/Boosters.h"

#include "engine/core/Expect.h"
#include "engine/core/Fields.h"

#include <algorithm>

using namespace definitions;

void BoosterDef::Visit(Fields& f) {
    f("Id", id)("DurationInMin", durationInMin)("Multiplier", multiplier)("IsMultiplier", isMultiplier);
    f("IsInfinitive", isInfinitive)("ViewName", viewName);
    f.Check("Multiplier", multiplier > 0, "takes all income");
    f.Check("DurationInMin", isInfinitive || durationInMin > 0, "never helps");
}

float BoosterDef::DurationInSec() const {
    return isInfinitive ? std::numeric_limits<float>::max() : static_cast<float>(durationInMin) * 60;
}

void BoostersDef::Visit(Fields& f) {
    f("Items", items);
    const auto isThere = [this](std::string_view id) {
        return std::ranges::count(items, id, &BoosterDef::id) > 0;
    };
    f.Check("Items", std::ranges::all_of(incomeBoosts, isThere), "lacks a tier of the income boost");
}

const BoosterDef& BoostersDef::IncomeBoost(int tier) const {
    const auto found = std::ranges::find(items, incomeBoosts[tier], &BoosterDef::id);
    Expect(found != items.end(), "Each tier of the income boost is in the table");
    return *found;
}
