#pragma once

#include "shelter/Unit.h"

#include <deque>
#include <string_view>

namespace shell {
class DefinitionsHolder;
}

namespace shelter {

// All units that defend the shelter, and the damage that they do together.
class UnitsController {
public:
    UnitsController(Lifetime& life, const shell::DefinitionsHolder& definitions,
                    const persistence::GameDataStorage& storage);

    std::deque<Unit>& Units() { return _units; }  // in the order of the shop
    Unit* Find(std::string_view id);              // null when there is none

    double TotalDamage() const { return _totalDamage; }  // per second
    double PureDamage() const;                           // without a boost

    // Makes the units do more damage for a while. The time is added to what is left of an earlier boost, and
    // the new multiplier counts from then on.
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
