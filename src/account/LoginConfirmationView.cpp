#include "account/LoginConfirmationView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"

namespace account {

void LoginConfirmationView::Visit(Fields& f) {
    f("closeableView", closeableView)("btContinue", btContinue)("txtMessage", _txtMessage);
}

void LoginConfirmationView::SetMessage(std::string_view term) { _txtMessage->SetTerm(term); }

}  // namespace account

template<>
Type Describe<account::LoginConfirmationView>() {
    return Class<account::LoginConfirmationView>("Account.LoginConfirmationView");
}
