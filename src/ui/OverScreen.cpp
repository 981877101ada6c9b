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
    Owner().alpha = 0;  // until it has its place: a window may be drawn before its first update
}

void OverScreen::LateUpdate(float) {
    Owner().alpha = 1;
    const Rect area = Bounds(_screen->ToRoot(), _screen->Bounds());
    Owner().place.size = area.Size();
    Owner().SetWorldPosition(area.Center());
    const Matrix window = Owner().Parent()->ToRoot();  // which is squeezed while it opens
    Owner().scale = {1 / window.right.Length(), 1 / window.up.Length()};
}

}  // namespace ui

template<>
Type Describe<ui::OverScreen>() {
    return Class<ui::OverScreen>("Ui.OverScreen");
}
