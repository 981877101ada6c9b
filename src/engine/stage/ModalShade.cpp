#include "engine/stage/ModalShade.h"

#include "engine/stage/Object.h"
#include "engine/stage/WindowView.h"

#include <algorithm>

void ModalShade::LateUpdate(float) { Refresh(); }

void ModalShade::Refresh() {
    const std::span<const std::unique_ptr<Object>> siblings = Owner().Parent()->Children();
    float shown = 0;
    int behind = -1;
    for (std::size_t i = siblings.size(); i-- > 0;) {
        const WindowView* view = siblings[i]->Find<WindowView>();
        if (view && view->modal && view->GetState() != WindowView::State::NotVisible) {
            shown = std::max(shown, view->Progress() * view->dark);
            behind = behind < 0 ? static_cast<int>(i) : behind;
        }
    }
    // At rest it stands at the very back without a colour; an inactive component could not come back by
    // itself.
    Owner().alpha = shown;
    const int own = Owner().SiblingIndex();
    const int wanted = behind < 0 ? 0 : own < behind ? behind - 1 : behind;
    if (own != wanted) {
        Owner().SetSiblingIndex(wanted);
    }
}

template<>
Type Describe<ModalShade>() {
    return Class<ModalShade>("Engine.ModalShade");
}
