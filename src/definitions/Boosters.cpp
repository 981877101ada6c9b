#include "definitions/Boosters.h"

#include "engine/core/Fields.h"

using namespace definitions;

void BoosterDef::Visit(Fields& f) {
    f("Id", id)("DurationInMin", durationInMin)("Multiplier", multiplier)("IsMultiplier", isMultiplier);
    f("IsInfinitive", isInfinitive)("ViewName", viewName);
    f.Check("Multiplier", multiplier > 0, "takes all income");
}

float BoosterDef::DurationInSec() const {
    return isInfinitive ? std::numeric_limits<float>::max() : static_cast<float>(durationInMin) * 60;
}

void BoostersDef::Visit(Fields& f) { f("Items", items); }
