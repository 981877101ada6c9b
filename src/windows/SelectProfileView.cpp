#include "windows/SelectProfileView.h"

#include "engine/stage/Button.h"
#include "engine/stage/ViewFiller.h"
#include "windows/ProfileWidget.h"

namespace windows {

void SelectProfileView::Visit(Fields& f) {
    f("leftProfileWidget", leftProfileWidget)("rightProfileWidget", rightProfileWidget);
    f("btLeftSelect", btLeftSelect)("btRightSelect", btRightSelect);
}

}  // namespace windows

template<>
Type Describe<windows::SelectProfileView>() {
    return Class<windows::SelectProfileView>("Windows.SelectProfileView");
}
