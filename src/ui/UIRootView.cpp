#include "ui/UIRootView.h"

#include "engine/core/Type.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

void UIRootView::Visit(Fields& f) {
    f("mainScreen", _mainScreen)("windowsRoot", _windowsRoot)("overlayRoot", _overlayRoot)("tutorialRoot",
                                                                                           _tutorialRoot);
    f("windowsSafeArea", _windowsSafeArea);
}

Rect UIRootView::SafeAreaRect() const {
    return Bounds(_windowsSafeArea->ToRoot(), _windowsSafeArea->Bounds());
}

}  // namespace ui

template<>
Type Describe<ui::UIRootView>() {
    return Class<ui::UIRootView>("Ui.UIRootView");
}
