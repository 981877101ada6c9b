#pragma once

#include "engine/core/Signal.h"

namespace definitions {
struct UnitDefinition;
}
namespace persistence {
struct GameDataStorage;
}

namespace shelter {

// A machine or an animal that defends the shelter, from level 1 on. Its levels are divided into stages, and
// in the last of them it is complete.
class Unit {
public:
    Unit(const definitions::UnitDefinition& definition, const persistence::GameDataStorage& storage);

    const definitions::UnitDefinition& Definition() const { return _definition; }
    int Level() const { return _level; }
    bool IsBought() const { return _level > 0; }
    bool IsMaxed() const { return !HasNextStage(); }
    int MaxLevel() const;

    bool HasNextStage() const;
    int CurrentStageStartLevel() const;
    int CurrentStagePassLevel() const;  // where the next one begins; -1 in the last

    // The price of the next level, of any level, and of all from one level up to another.
    double LevelPrice() const { return CalculatePrice(_level); }
    double CalculatePrice(int level) const;
    double CalculatePriceForLevelsRange(int startLevel, int endLevel) const;

    // How many levels the money buys, within the present stage.
    static constexpr int unlimited = -1;
    int GetLevelsAmountForPrice(double money, int threshold) const;

    // Per second. The bonus of the present stage counts, even for another level.
    double Damage() const { return CalculateDamage(_level); }
    double CalculateDamage(int level) const { return CalculatePureDamage(level) * _damageMultiplier; }
    double CalculatePureDamage(int level) const;

    void SetLevel(int level);
    void StartDamageMultiplication(float multiplier);
    void StopDamageMultiplication() { StartDamageMultiplication(1); }

    Signal<> damageChanged;
    Signal<> levelChanged;
    Signal<> bought;

private:
    int GetStageIndexForLevel(int level) const;

    const definitions::UnitDefinition& _definition;
    const persistence::GameDataStorage& _storage;
    int _level = 0;
    int _stage = 0;
    double _damageMultiplier = 1;
};

}  // namespace shelter
