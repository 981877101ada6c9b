#include "economy/CollectionStrength.h"

#include "definitions/Collections.h"
#include "economy/Numbers.h"
#include "engine/core/Text.h"

#include <cmath>
#include <stdexcept>

using namespace economy;

namespace {

double StrengthOf(const definitions::CollectionModel& collection, int collectedCount) {
    return collection.effect.baseValue * collectedCount;
}

// These shorten a duration, and their strength is in percent. That of the others is a factor.
bool IsSpeed(const definitions::CollectionModel& collection) {
    using enum definitions::CollectionEffectType;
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

double FactorOf(const definitions::CollectionModel& collection, double strength) {
    if (IsSpeed(collection)) {
        return Quotient(1, strength * .01 + 1);
    }
    if (strength == 0) {
        return 1;
    }
    const bool isPrice =
        collection.effect.effectType == definitions::CollectionEffectType::DecreaseUpgradeManagerPrice;
    return isPrice ? 1 / strength : strength;
}

// What the player gains.
double PercentOf(const definitions::CollectionModel& collection, double strength) {
    return IsSpeed(collection) ? strength : (FactorOf(collection, strength) - 1) * 100;
}

// Rounded to a whole percent, or with a scale of 10 to a tenth of one.
std::string ValueText(const definitions::CollectionModel& collection, int collectedCount, double scale) {
    const double percent = PercentOf(collection, StrengthOf(collection, collectedCount));
    return (percent < 0 ? "" : "+") + ToText(std::round(percent * scale) / scale) + "%";
}

}  // namespace

float economy::GetCollectionEffect(const definitions::CollectionModel& collection, int collectedCount) {
    return static_cast<float>(FactorOf(collection, StrengthOf(collection, collectedCount)));
}

std::string economy::GetCollectionEffectValue(const definitions::CollectionModel& collection,
                                              int collectedCount) {
    return ValueText(collection, collectedCount, 1);
}

std::array<std::string, 2> economy::GetFromToEffectValues(const definitions::CollectionModel& collection,
                                                          int collectedCount) {
    constexpr double finest = 1e6;
    std::string from;
    std::string to;
    for (double scale = 1; from == to && scale <= finest; scale *= 10) {
        from = collectedCount > 0 ? ValueText(collection, collectedCount, scale) : std::string();
        to = ValueText(collection, collectedCount + 1, scale);
    }
    return {from, to};
}

std::string economy::GetCollectionEffectChange(const definitions::CollectionModel& collection,
                                               int collectedCount) {
    const auto [from, to] = GetFromToEffectValues(collection, collectedCount);
    return from.empty() ? to : from + " <sprite name=arrow> " + to;
}
