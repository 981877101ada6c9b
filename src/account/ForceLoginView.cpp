#include "account/ForceLoginView.h"

#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace account {

void ForceLoginView::Visit(Fields& f) { f("closeableView", closeableView)("btLogin", btLogin); }

void ForceLoginView::Created() { btLogin->SetInitialToggleState(false); }

}  // namespace account

template<>
Type Describe<account::ForceLoginView>() {
    return Class<account::ForceLoginView>("Account.ForceLoginView");
}
