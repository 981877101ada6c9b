#include "offers/MultiplierText.h"

namespace offers {

void MultiplierText::Visit(Fields& f) {
    f("glowFx", _glowFx)("closedView", _closedView)("activeView", _activeView);
    f("animator", _animator)("adCount", _adCount);
}

void MultiplierText::SetAdCount(int count, bool moves) {
    constexpr float passed = .9f;
    const bool isLast = count == _adCount;
    if (_closedView) {
        _closedView->SetActive(count < _adCount);
    }
    _activeView->SetActive(count >= _adCount);
    _activeView->scale = isLast ? Vec2{1, 1} : Vec2{passed, passed};
    _glowFx->SetActive(isLast);
    _animator->PlayClip(isLast && moves ? "reach" : "rest");
}

}  // namespace offers

template<>
Type Describe<offers::MultiplierText>() {
    return Class<offers::MultiplierText>("Offers.MultiplierText");
}
