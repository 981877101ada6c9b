#pragma once

#include "engine/core/Signal.h"

namespace definitions {
struct WavesDefinition;
}
namespace persistence {
struct GameDataStorage;
}
namespace shell {
class DefinitionsHolder;
}

namespace shelter {

// The zombies come in waves without end, each stronger than the one before. Damage left over from one wave
// strikes the next.
class WavesController {
public:
    WavesController(const shell::DefinitionsHolder& definitions, const persistence::GameDataStorage& storage);

    int Index() const { return _index; }  // the first is 0
    double HitPoints() const { return _hitPoints; }
    double MaxHitPoints() const { return _maxHitPoints; }
    float HitPointsPercentage() const { return static_cast<float>(_hitPoints / _maxHitPoints); }  // 1 is all

    void ReceiveDamage(double damage);
    void Restore(int index, float hitPointsPercentage);

    Signal<> indexChanged;

private:
    void SetIndex(int index);

    const definitions::WavesDefinition& _definition;
    const persistence::GameDataStorage& _storage;
    int _index = 0;
    double _hitPoints = 0;
    double _maxHitPoints = 0;
};

}  // namespace shelter
