#include "scene/BuildingAwaitingOpenView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Image.h"

namespace scene {

void BuildingAwaitingOpenView::Visit(Fields& f) { f("buyBtn", _buyBtn)("resourceImage", _resourceImage); }

void BuildingAwaitingOpenView::Created() {
    _buyBtn->clicked.Subscribe(life, [this] { purchaseClicked.Raise(); });
}

void BuildingAwaitingOpenView::SetTappable(bool isTappable) const { _buyBtn->SetOn(isTappable); }

void BuildingAwaitingOpenView::SetResourceImage(std::string_view picture) const {
    _resourceImage->SetPicture(picture);
}

}  // namespace scene

template<>
Type Describe<scene::BuildingAwaitingOpenView>() {
    return Class<scene::BuildingAwaitingOpenView>("Scene.BuildingAwaitingOpenView");
}
