#include "account/LoginView.h"

#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace account {

void LoginView::Visit(Fields& f) {
    f("closeableView", closeableView)("btFacebook", btFacebook)("btApple", btApple);
}

void LoginView::SetLoggedIn(std::optional<persistence::RemoteLoginType> loginType) {
    btFacebook->SetInitialToggleState(loginType == persistence::RemoteLoginType::Facebook);
    btApple->SetInitialToggleState(loginType == persistence::RemoteLoginType::Apple);
}

}  // namespace account

template<>
Type Describe<account::LoginView>() {
    return Class<account::LoginView>("Account.LoginView");
}
