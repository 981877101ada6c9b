#include "ui/OverScreen.h"

#include "engine/stage/Object.h"

namespace ui {

void OverScreen::Created() {
    Object* root = &Owner();
    while (root->Parent()) {
        root = root->Parent();
    }
    Object* safeArea = root->FindObject("windowsSafeArea");
    _screen = safeArea ? safeArea : root;
}

void OverScreen::LateUpdate(float) {
    const Rect area = Bounds(_screen->ToRoot(), _screen->Bounds());
    Owner().place.size = area.Size();
    Owner().SetWorldPosition(area.Center());
    const Matrix window = Owner().Parent()->ToRoot();
    Owner().scale = {1 / window.right.Length(), 1 / window.up.Length()};
}

}  // namespace ui

template<>
Type Describe<ui::OverScreen>() {
    return Class<ui::OverScreen>("Ui.OverScreen");
}
