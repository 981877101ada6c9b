#include "windows/LoginConfirmationView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"

namespace windows {

void LoginConfirmationView::Visit(Fields& f) {
    f("closeableView", closeableView)("btContinue", btContinue)("txtMessage", _txtMessage);
}

void LoginConfirmationView::SetMessage(std::string_view term) { _txtMessage->SetTerm(term); }

}  // namespace windows

template<>
Type Describe<windows::LoginConfirmationView>() {
    return Class<windows::LoginConfirmationView>("Windows.LoginConfirmationView");
}
