#include "account/SelectProfileView.h"

#include "account/ProfileWidget.h"
#include "engine/stage/Button.h"
#include "engine/stage/ViewFiller.h"

namespace account {

void SelectProfileView::Visit(Fields& f) {
    f("leftProfileWidget", leftProfileWidget)("rightProfileWidget", rightProfileWidget);
    f("btLeftSelect", btLeftSelect)("btRightSelect", btRightSelect);
}

}  // namespace account

template<>
Type Describe<account::SelectProfileView>() {
    return Class<account::SelectProfileView>("Account.SelectProfileView");
}
