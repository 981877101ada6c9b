#include "scene/UpgradeViewObject.h"

#include "engine/core/Log.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Puppeteer.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "scene/Golden.h"
#include "scene/Shown.h"

#include <algorithm>

namespace scene {

void UpgradeViewObject::Visit(Fields& f) {
    f("figure", _figure)("fxOnUpdateSkin", _fxOnUpdateSkin);
    f("normal", _normal)("upgraded", _upgraded)("golden", _golden);
    f("normalSkin", _normalSkin)("upgradedSkin", _upgradedSkin)("goldenSkin", _goldenSkin);
}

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
    const bool isUpgraded = _isUpgraded.value_or(false);
    SetActive(_normal, !isUpgraded);
    SetActive(_upgraded, isUpgraded);
    SetActive(_golden, _isGolden);
    Show(Ref<Object>(_figure->FindObject("look")), isUpgraded);
    Show(Ref<Object>(_figure->FindObject("gleam")), _isGolden);
    SetSkin(isUpgraded);
    SetGolden(*_figure, _isGolden);
}

void UpgradeViewObject::SetSkin(bool isUpgraded) const {
    auto* wearer = _figure->Find<Puppeteer>();
    if (!wearer || (_upgradedSkin.empty() && _goldenSkin.empty())) {
        return;  // something else decides what it wears
    }
    const std::string& skin = _isGolden                              ? _goldenSkin
                              : isUpgraded && !_upgradedSkin.empty() ? _upgradedSkin
                                                                     : _normalSkin;
    if (!skin.empty() && std::ranges::count(wearer->Skins(), skin) == 0) {
        LogWarning("skin not found " + skin);
        return;
    }
    wearer->SetSkin(skin);
}

}  // namespace scene

template<>
Type Describe<scene::UpgradeViewObject>() {
    return Class<scene::UpgradeViewObject>("Scene.UpgradeViewObject");
}
