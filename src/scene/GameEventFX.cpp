#include "scene/GameEventFX.h"

#include "engine/motion/Particles.h"
#include "scene/Golden.h"

namespace scene {

void GameEventFX::Visit(Fields& f) { f("goldParts", _goldParts)("fxOnDisable", _fxOnDisable); }

void GameEventFX::SetGoldView(bool isEnabled) {
    if (isEnabled == _isEnabled) {
        return;
    }
    _isEnabled = isEnabled;
    for (const Ref<Object>& part : _goldParts) {
        SetGolden(*part, isEnabled);
    }
    if (!isEnabled && _fxOnDisable) {
        _fxOnDisable->Play();
    }
}

}  // namespace scene

template<>
Type Describe<scene::GameEventFX>() {
    return Class<scene::GameEventFX>("Scene.GameEventFX");
}
