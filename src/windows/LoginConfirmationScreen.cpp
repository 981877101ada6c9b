#include "windows/LoginConfirmationScreen.h"

#include "engine/stage/Button.h"
#include "shell/CloseableView.h"
#include "windows/LoginConfirmationView.h"

namespace windows {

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

}  // namespace windows

template<>
Type Describe<windows::LoginConfirmationScreen>() {
    return Class<windows::LoginConfirmationScreen>("Windows.LoginConfirmationScreen")
        .Needs<Lifetime, shell::ViewContainer<windows::LoginConfirmationView>>();
}
