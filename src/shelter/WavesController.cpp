#include "shelter/WavesController.h"

#include "definitions/Shelter.h"
#include "engine/core/Scope.h"
#include "persistence/GameDataStorage.h"
#include "shell/DefinitionsHolder.h"

#include <algorithm>
#include <cmath>

namespace shelter {

WavesController::WavesController(const shell::DefinitionsHolder& definitions,
                                 const persistence::GameDataStorage& storage)
    : _definition(definitions.Get<definitions::ShelterMiniGameDef>().waves), _storage(storage) {
    SetIndex(0);
}

// How tough the zombies of a wave are.
void WavesController::SetIndex(int index) {
    _index = index;
    _maxHitPoints = _definition.firstWaveHitPoints +
                    _definition.ratioA * (std::pow(index + 1., _definition.ratioB + 2) - 1);
    _hitPoints =
        _storage.miniGameRequirePresentation ? _maxHitPoints * _definition.waveHealthBoost : _maxHitPoints;
    indexChanged.Raise();
}

void WavesController::ReceiveDamage(double damage) {
    while (damage > 0 && std::isfinite(damage)) {
        const double dealt = std::min(damage, _hitPoints);
        _hitPoints -= dealt;
        damage -= dealt;
        if (_hitPoints <= 0) {
            SetIndex(_index + 1);
        }
    }
}

void WavesController::Restore(int index, float hitPointsPercentage) {
    SetIndex(index);
    _hitPoints = _maxHitPoints * hitPointsPercentage;
}

}  // namespace shelter

template<>
Type Describe<shelter::WavesController>() {
    return Class<shelter::WavesController>("Shelter.WavesController")
        .Needs<shell::DefinitionsHolder, persistence::GameDataStorage>();
}
