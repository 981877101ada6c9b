#include "shell/ForceUpdateView.h"

#include "engine/stage/Button.h"
#include "engine/stage/ViewFiller.h"

namespace shell {

void ForceUpdateView::Visit(Fields& f) { f("btUpdate", btUpdate); }

}  // namespace shell

template<>
Type Describe<shell::ForceUpdateView>() {
    return Class<shell::ForceUpdateView>("Shell.ForceUpdateView");
}
