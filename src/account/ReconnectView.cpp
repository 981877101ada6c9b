#include "account/ReconnectView.h"

#include "engine/stage/Button.h"
#include "engine/stage/ViewFiller.h"

namespace account {

void ReconnectView::Visit(Fields& f) { f("btContinue", _btContinue); }

void ReconnectView::Created() {
    _btContinue->clicked.Subscribe(life, [this] { Hide(); });
}

}  // namespace account

template<>
Type Describe<account::ReconnectView>() {
    return Class<account::ReconnectView>("Account.ReconnectView");
}
