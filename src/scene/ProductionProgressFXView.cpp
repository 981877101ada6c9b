#include "scene/ProductionProgressFXView.h"

#include "scene/Shown.h"

namespace scene {

void ProductionProgressFXView::Visit(Fields& f) { f("gameEventGear", _gameEventGear)("goldGear", _goldGear); }

void ProductionProgressFXView::SetGameEventAnimation(bool isActive, bool isGold) {
    Show(_gameEventGear, isActive);
    if (!isActive) {
        _turning.Kill();
    } else if (!_turning.Running()) {
        const float turn = _gameEventGear->rotation;
        _turning = Tween(TurnTo(*_gameEventGear, turn - 360, 3, Ease::Linear)).Loops(-1);
    }
    for (const Ref<Object>& gold : _goldGear) {
        Show(gold, isGold);
    }
}

}  // namespace scene

template<>
Type Describe<scene::ProductionProgressFXView>() {
    return Class<scene::ProductionProgressFXView>("Scene.ProductionProgressFXView");
}
