#include "windows/LoginView.h"

#include "engine/stage/ViewFiller.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace windows {

void LoginView::Visit(Fields& f) {
    f("closeableView", closeableView)("btFacebook", btFacebook)("btApple", btApple);
}

void LoginView::SetLoggedIn(std::optional<persistence::RemoteLoginType> loginType) {
    btFacebook->SetInitialToggleState(loginType == persistence::RemoteLoginType::Facebook);
    btApple->SetInitialToggleState(loginType == persistence::RemoteLoginType::Apple);
}

}  // namespace windows

template<>
Type Describe<windows::LoginView>() {
    return Class<windows::LoginView>("Windows.LoginView");
}
