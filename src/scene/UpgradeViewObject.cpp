#include "scene/UpgradeViewObject.h"

#include "engine/motion/Particles.h"
#include "scene/Golden.h"
#include "scene/Shown.h"

namespace scene {

void UpgradeViewObject::Visit(Fields& f) { f("figure", _figure)("fxOnUpdateSkin", _fxOnUpdateSkin); }

void UpgradeViewObject::SetUpgraded(bool isUpgraded, bool forceUpdate) {
    if (_isUpgraded == isUpgraded && !forceUpdate) {
        return;
    }
    const bool changes = _isUpgraded.value_or(false) != isUpgraded || _isGolden;
    _isUpgraded = isUpgraded;
    _isGolden = false;
    ShowLook();
    if (changes && _fxOnUpdateSkin && Owner().ActiveInHierarchy()) {
        _fxOnUpdateSkin->Play();
    }
}

void UpgradeViewObject::SetGoldenView() {
    _isUpgraded = false;
    _isGolden = true;
    ShowLook();
}

void UpgradeViewObject::ShowLook() const {
    Show(Ref<Object>(_figure->FindObject("look")), _isUpgraded.value_or(false));
    Show(Ref<Object>(_figure->FindObject("gleam")), _isGolden);
    SetGolden(*_figure, _isGolden);
}

}  // namespace scene

template<>
Type Describe<scene::UpgradeViewObject>() {
    return Class<scene::UpgradeViewObject>("Scene.UpgradeViewObject");
}
