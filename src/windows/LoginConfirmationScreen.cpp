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

Promise<> LoginConfirmationScreen::DoShow() {
    LoginConfirmationView& view = *_view;
    Lifetime& visit = _visit.emplace();
    view.closeableView->closeClicked.Subscribe(visit, [this] { Hide(); });
    view.btContinue->clicked.Subscribe(visit, [this] {
        _canContinue = true;
        Hide();
    });
    return view.Show();
}

Promise<> LoginConfirmationScreen::DoHide() {
    _visit.reset();
    return _view->Hide();
}

}  // namespace windows

template<>
Type Describe<windows::LoginConfirmationScreen>() {
    return Class<windows::LoginConfirmationScreen>("Windows.LoginConfirmationScreen")
        .Needs<Lifetime, shell::ViewContainer<windows::LoginConfirmationView>>();
}
