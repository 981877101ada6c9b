#include "shelter/UnitsController.h"

#include "definitions/Shelter.h"
#include "engine/core/FindIn.h"
#include "engine/core/Scope.h"
#include "persistence/GameDataStorage.h"
#include "shell/DefinitionsHolder.h"

#include <algorithm>

namespace shelter {

UnitsController::UnitsController(Lifetime& life, const shell::DefinitionsHolder& definitions,
                                 const persistence::GameDataStorage& storage) {
    for (const auto& definition : definitions.Get<definitions::ShelterMiniGameDef>().units.units) {
        Unit& unit = _units.emplace_back(definition, storage);
        unit.levelChanged.Subscribe(life, [this] { UpdateDamage(); });
        unit.bought.Subscribe(life, [this, &unit] { unitBought.Raise(unit); });
    }
    UpdateDamage();
}

Unit* UnitsController::Find(std::string_view id) {
    return FindIn(_units, [id](const Unit& unit) { return unit.Definition().id == id; });
}

double UnitsController::PureDamage() const {
    double damage = 0;
    for (const Unit& unit : _units) {
        damage += unit.CalculatePureDamage(unit.Level());
    }
    return damage;
}

void UnitsController::AddDamageMultiplicationDuration(double seconds, float multiplier) {
    _multiplicationLeft += seconds;
    MultiplyDamage(multiplier);
}

void UnitsController::Tick(double seconds) {
    if (!HasDamageMultiplication()) {
        return;
    }
    _multiplicationLeft = std::max(_multiplicationLeft - seconds, 0.);
    if (!HasDamageMultiplication()) {
        MultiplyDamage(1);
    }
}

void UnitsController::MultiplyDamage(float multiplier) {
    for (Unit& unit : _units) {
        unit.StartDamageMultiplication(multiplier);
    }
    UpdateDamage();
}

void UnitsController::UpdateDamage() {
    _totalDamage = 0;
    for (const Unit& unit : _units) {
        _totalDamage += unit.Damage();
    }
    unitsDamageChanged.Raise();
}

}  // namespace shelter

template<>
Type Describe<shelter::UnitsController>() {
    return Class<shelter::UnitsController>("Shelter.UnitsController")
        .Needs<Lifetime, shell::DefinitionsHolder, persistence::GameDataStorage>();
}
