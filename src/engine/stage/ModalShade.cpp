#include "engine/stage/ModalShade.h"

#include "engine/core/Fields.h"
#include "engine/stage/Object.h"
#include "engine/stage/WindowView.h"

#include <algorithm>

namespace {

constexpr float leastDark = .01f;  // it stops fingers from the first frame on

}  // namespace

void ModalShade::Visit(Fields& f) { f("second", _second); }

void ModalShade::LateUpdate(float) { Refresh(); }

void ModalShade::Refresh() {
    const std::span<const std::unique_ptr<Object>> siblings = Owner().Parent()->Children();
    int windows[] = {-1, -1};  // the front-most one and the one behind it
    float first = 0;
    float both = 0;
    for (std::size_t i = siblings.size(); i-- > 0;) {
        const WindowView* view = siblings[i]->Find<WindowView>();
        if (!view || !view->modal || view->GetState() == WindowView::State::NotVisible) {
            continue;
        }
        const float dark = std::max(view->Progress() * view->dark, leastDark);
        const bool comes = view->GetState() == WindowView::State::Showing;
        both = std::max({both, dark, comes ? std::min(_dark, view->dark) : 0.f});
        if (windows[0] < 0) {
            windows[0] = static_cast<int>(i);
            first = dark;
        } else if (windows[1] < 0) {
            windows[1] = static_cast<int>(i);
        }
    }
    _dark = both;
    if (!_second) {
        // At rest it stands at the very back, invisible but active: once inactive it couldn't come back.
        Owner().alpha = first;
        StandBehind(windows[0]);
    } else {
        Owner().alpha = first < 1 ? 1 - (1 - both) / (1 - first) : 0;
        if (windows[1] >= 0) {
            StandBehind(windows[1]);
        }
    }
}

void ModalShade::StandBehind(int window) {
    const int own = Owner().SiblingIndex();
    const int wanted = window < 0 ? 0 : own < window ? window - 1 : window;
    if (own != wanted) {
        Owner().SetSiblingIndex(wanted);
    }
}

template<>
Type Describe<ModalShade>() {
    return Class<ModalShade>("Engine.ModalShade");
}
