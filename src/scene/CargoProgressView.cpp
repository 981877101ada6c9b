#include "scene/CargoProgressView.h"

#include "scene/Fading.h"

#include <cmath>

namespace scene {

void CargoProgressView::Visit(Fields& f) { f("cargoViews", _cargoViews)("wagons", _wagons); }

void CargoProgressView::Created() {
    for (const Ref<Object>& wagon : _wagons) {
        for (const std::unique_ptr<Object>& crate : Ref<Object>(wagon->FindObject("cargo"))->Children()) {
            _cargoViews.emplace_back(*crate);
        }
    }
    SetVisibleCount(0, false);
}

void CargoProgressView::UpdateAccumulatedView(double fullness) {
    SetVisibleCount(static_cast<int>(std::ceil(fullness * static_cast<double>(_cargoViews.size()))), true);
}

void CargoProgressView::SetVisibleCount(int count, bool animated) {
    for (int i = 0; i < static_cast<int>(_cargoViews.size()); ++i) {
        if (_visibleCount < 0 || (i < count) != (i < _visibleCount)) {
            Fade(_cargoViews[static_cast<std::size_t>(i)].Get(), i < count, animated);
        }
    }
    _visibleCount = count;
}

}  // namespace scene

template<>
Type Describe<scene::CargoProgressView>() {
    return Class<scene::CargoProgressView>("Scene.CargoProgressView");
}
