#include "windows/ForceLoginView.h"

#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace windows {

void ForceLoginView::Visit(Fields& f) { f("closeableView", closeableView)("btLogin", btLogin); }

void ForceLoginView::Created() { btLogin->SetInitialToggleState(false); }

}  // namespace windows

template<>
Type Describe<windows::ForceLoginView>() {
    return Class<windows::ForceLoginView>("Windows.ForceLoginView");
}
