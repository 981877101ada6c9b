#include "account/LoginConfirmationScreen.h"

#include "account/LoginConfirmationView.h"
#include "engine/stage/Button.h"
#include "shell/CloseableView.h"

namespace account {

Promise<bool> LoginConfirmationScreen::Ask(std::string messageTerm) {
    _view->SetMessage(messageTerm);
    _canContinue = false;
    co_await ShowAndWait();
    co_return _canContinue;
}

Promise<> LoginConfirmationScreen::DoShow(Lifetime& visit) {
    LoginConfirmationView& view = *_view;
    view.closeableView->closeClicked.Subscribe(visit, [this] { Hide(); });
    view.btContinue->clicked.Subscribe(visit, [this] {
        _canContinue = true;
        Hide();
    });
    return view.Show();
}

Promise<> LoginConfirmationScreen::DoHide() { return _view->Hide(); }

}  // namespace account

template<>
Type Describe<account::LoginConfirmationScreen>() {
    return Class<account::LoginConfirmationScreen>("Account.LoginConfirmationScreen")
        .Needs<Lifetime, shell::ViewContainer<account::LoginConfirmationView>>();
}
