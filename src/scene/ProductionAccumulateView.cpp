#include "scene/ProductionAccumulateView.h"

#include "engine/stage/Label.h"
#include "scene/Shown.h"

namespace scene {

void ProductionAccumulateView::Visit(Fields& f) {
    f("texts", _texts)("normalView", _normalView)("uniqueView", _uniqueView);
}

void ProductionAccumulateView::Created() {
    SetAccumulatedResources("");
    SetUniqueMode(false);
}

void ProductionAccumulateView::SetAccumulatedResources(std::string_view label) const {
    for (const Ref<Label>& text : _texts) {
        text->SetText(label);
    }
}

void ProductionAccumulateView::SetUniqueMode(bool isUnique) const {
    Show(_normalView, !isUnique);
    Show(_uniqueView, isUnique);
}

}  // namespace scene

template<>
Type Describe<scene::ProductionAccumulateView>() {
    return Class<scene::ProductionAccumulateView>("Scene.ProductionAccumulateView");
}
