#include "shelter/Unit.h"

#include "definitions/Shelter.h"
#include "engine/core/Expect.h"
#include "persistence/GameDataStorage.h"

#include <algorithm>
#include <cmath>

namespace shelter {

Unit::Unit(const definitions::UnitDefinition& definition, const persistence::GameDataStorage& storage)
    : _definition(definition), _storage(storage) {
    SetLevel(definition.isInitiallyBought ? 1 : 0);
}

int Unit::MaxLevel() const { return _definition.stageLevels.back(); }

int Unit::GetStageIndexForLevel(int level) const {
    const std::vector<int>& ends = _definition.stageLevels;
    const auto end = std::ranges::upper_bound(ends, level);
    return static_cast<int>(std::min(end, ends.end() - 1) - ends.begin());
}

bool Unit::HasNextStage() const { return _stage + 1 < static_cast<int>(_definition.stageLevels.size()); }
int Unit::CurrentStageStartLevel() const { return _stage == 0 ? 0 : _definition.stageLevels[_stage - 1]; }
int Unit::CurrentStagePassLevel() const { return HasNextStage() ? _definition.stageLevels[_stage] : -1; }

// The price of a defender, or of its next level. Both are cheaper on a new player's first visit.
double Unit::CalculatePrice(int level) const {
    const double price =
        level <= 0 ? _definition.buyPrice
                   : _definition.baseUpgradePrice * std::pow(level, _definition.upgradePriceRatio + 1);
    return _storage.miniGameRequirePresentation ? price / _definition.costDivide : price;
}

double Unit::CalculatePriceForLevelsRange(int startLevel, int endLevel) const {
    double sum = 0;
    for (int level = startLevel; level < endLevel; ++level) {
        sum += CalculatePrice(level);
    }
    return sum;
}

int Unit::GetLevelsAmountForPrice(double money, int threshold) const {
    const int mostInStage = std::min(CurrentStagePassLevel(), MaxLevel()) - _level;
    const int most = threshold == unlimited ? mostInStage : std::min(threshold, mostInStage);
    int count = 0;
    while (count < most && CalculatePrice(_level + count) <= money) {
        money -= CalculatePrice(_level + count);
        ++count;
    }
    return count;
}

// How strong a defender is, without boosts; stronger on a new player's first visit.
double Unit::CalculatePureDamage(int level) const {
    const double damage = _definition.stageBonuses[_stage] * _definition.baseDamage *
                          std::pow(level, _definition.damageRatio + 1);
    return _storage.miniGameRequirePresentation ? damage * _definition.damageBoost : damage;
}

void Unit::SetLevel(int level) {
    Expect(level >= 0, "Unable to set negative level value for unit.");
    const bool wasBought = IsBought();
    _level = level;
    _stage = GetStageIndexForLevel(level);
    damageChanged.Raise();
    levelChanged.Raise();
    if (!wasBought && IsBought()) {
        bought.Raise();
    }
}

void Unit::StartDamageMultiplication(float multiplier) {
    _damageMultiplier = multiplier;
    damageChanged.Raise();
}

}  // namespace shelter
