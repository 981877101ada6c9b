#include "chests/ChestVisualView.h"

#include "engine/motion/Figure.h"

namespace chests {

void ChestVisualView::Visit(Fields& f) { f("closed", _closed)("open", _open)("moves", _moves); }

void ChestVisualView::SetOpen(bool isOpen) {
    _closed->SetActive(!isOpen);
    _open->SetActive(isOpen);
}

void ChestVisualView::Play(std::string_view clip, bool loop) {
    if (_moves) {
        _moves->Play(clip, loop, 0);
    }
}

}  // namespace chests

template<>
Type Describe<chests::ChestVisualView>() {
    return Class<chests::ChestVisualView>("Chests.ChestVisualView");
}
