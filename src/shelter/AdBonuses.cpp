#include "shelter/AdBonuses.h"

#include "definitions/Shelter.h"
#include "engine/core/Expect.h"
#include "shelter/EconomyController.h"
#include "shelter/UnitsController.h"

namespace shelter {

using namespace definitions;

const IAdOfferDef& DamageMultiplicationBonus::Definition() const { return _definition; }
void DamageMultiplicationBonus::ApplyReward() {
    _units.AddDamageMultiplicationDuration(_definition.appliedDurationSec, _definition.multiplier);
}

const IAdOfferDef& OfflineIncomeBonus::Definition() const { return _definition; }
void OfflineIncomeBonus::ApplyReward() { _economy.Gift(RewardVolume()); }
double OfflineIncomeBonus::RewardVolume() const {
    return _units.TotalDamage() * _definition.incomeIntervalInSeconds;
}

std::shared_ptr<IAdBonus> CreateFromDef(const IAdOfferDef& definition, UnitsController& units,
                                        EconomyController& economy) {
    if (const auto* damage = dynamic_cast<const DamageMultiplicationOfferDef*>(&definition)) {
        return std::make_shared<DamageMultiplicationBonus>(*damage, units);
    }
    if (const auto* income = dynamic_cast<const OfflineIncomeOfferDef*>(&definition)) {
        return std::make_shared<OfflineIncomeBonus>(*income, units, economy);
    }
    Fail("Given definition type is not supported!");
}

}  // namespace shelter
