#include "scene/RuinedBuildingView.h"

#include "scene/Shown.h"

namespace scene {

void RuinedBuildingView::Visit(Fields& f) {
    f("isRuinedByDefault", _isRuinedByDefault)("closedRootGo", _closedRootGo)("openRootGo", _openRootGo);
}

void RuinedBuildingView::SetState(bool isFixed) {
    Show(_closedRootGo, !isFixed);
    Show(_openRootGo, isFixed);
}

}  // namespace scene

template<>
Type Describe<scene::RuinedBuildingView>() {
    return Class<scene::RuinedBuildingView>("Scene.RuinedBuildingView");
}
