#include "windows/ReconnectView.h"

#include "engine/stage/Button.h"
#include "engine/stage/ViewFiller.h"

namespace windows {

void ReconnectView::Visit(Fields& f) { f("btContinue", _btContinue); }

void ReconnectView::Created() {
    _btContinue->clicked.Subscribe(life, [this] { Hide(); });
}

}  // namespace windows

template<>
Type Describe<windows::ReconnectView>() {
    return Class<windows::ReconnectView>("Windows.ReconnectView");
}
