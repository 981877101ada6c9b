#include "engine/stage/Object.h"

namespace ui {

// Whatever becomes active last lies in front of its siblings.
class UIBringToFront final : public Component {
    void Enabled() override { Owner().SetLast(); }
};

}  // namespace ui

template<>
Type Describe<ui::UIBringToFront>() {
    return Class<ui::UIBringToFront>("Ui.UIBringToFront");
}
