#include "economy/CollectionStrength.h"

#include "definitions/Collections.h"
#include "economy/Numbers.h"

#include <charconv>
#include <stdexcept>

using namespace economy;
using definitions::CollectionModel;
using enum definitions::CollectionEffectType;

namespace {

double StrengthOf(const CollectionModel& collection, int collectedCount) {
    return collection.effect.baseValue * collectedCount;
}

// These shorten a duration, and their strength is in percent. That of the others is a factor.
bool IsSpeed(const CollectionModel& collection) {
    switch (collection.effect.effectType) {
        case DecreaseUpgradeManagerPrice:
        case IncreaseProduction:
        case BarnCapacity:
        case TrainCapacity:
            return false;
        case PrecycleSpeedIncrease:
        case ProductionSpeedIncrease:
        case TrainSpeedIncrease:
        case WagonSpeedIncrease:
        case WagonCollectionSpeed:
        case TrainLoadingSpeed:
            return true;
    }
    throw std::invalid_argument("Unknown collection effect type: '" +
                                std::to_string(static_cast<int>(collection.effect.effectType)) + "'");
}

// Without the last digits, in which 3 x 1.1 is not 3.3.
std::string Rounded(double value) {
    char text[32];
    return {text, std::to_chars(text, std::end(text), value, std::chars_format::general, 15).ptr};
}

}  // namespace

float economy::GetCollectionEffect(const CollectionModel& collection, int collectedCount) {
    const double strength = StrengthOf(collection, collectedCount);
    double factor = strength;
    if (IsSpeed(collection)) {
        factor = Quotient(1, strength * .01 + 1);
    } else if (strength == 0) {
        factor = 1;
    } else if (collection.effect.effectType == DecreaseUpgradeManagerPrice) {
        factor = 1 / strength;
    }
    return static_cast<float>(factor);
}

std::string economy::GetCollectionEffectValue(const CollectionModel& collection, int collectedCount) {
    const double strength = StrengthOf(collection, collectedCount);
    if (IsSpeed(collection)) {
        return "x" + Rounded(strength + 100) + "%";
    }
    return "x" + Rounded(strength == 0 ? 1 : strength);
}

std::array<std::string, 2> economy::GetFromToEffectValues(const CollectionModel& collection,
                                                          int collectedCount) {
    return {collectedCount > 0 ? GetCollectionEffectValue(collection, collectedCount) : std::string(),
            GetCollectionEffectValue(collection, collectedCount + 1)};
}

std::string economy::GetCollectionEffectChange(const CollectionModel& collection, int collectedCount) {
    const auto [from, to] = GetFromToEffectValues(collection, collectedCount);
    return from.empty() ? to : from + " <sprite name=arrow> " + to;
}
