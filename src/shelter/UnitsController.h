#pragma once

#include "shelter/Unit.h"

#include <deque>
#include <string_view>

namespace shell {
class DefinitionsHolder;
}

namespace shelter {

// All who defend the shelter, and what they do together.
class UnitsController {
public:
    UnitsController(Lifetime& life, const shell::DefinitionsHolder& definitions,
                    const persistence::GameDataStorage& storage);

    std::deque<Unit>& Units() { return _units; }  // in the order of the shop
    Unit* Find(std::string_view id);              // null when there is none

    double TotalDamage() const { return _totalDamage; }  // in a second
    double PureDamage() const;                           // without a boost

    // For a while they do more damage. Another such while is added to what is left, and its multiplier counts
    // from then on.
    void AddDamageMultiplicationDuration(double seconds, float multiplier);
    double DamageMultiplicationTimeLeft() const { return _multiplicationLeft; }
    bool HasDamageMultiplication() const { return _multiplicationLeft > 0; }
    void Tick(double seconds);

    Signal<> unitsDamageChanged;
    Signal<const Unit&> unitBought;

private:
    void MultiplyDamage(float multiplier);
    void UpdateDamage();

    std::deque<Unit> _units;
    double _totalDamage = 0;
    double _multiplicationLeft = 0;
};

}  // namespace shelter
