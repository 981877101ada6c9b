#include "windows/Classes.h"

#include "engine/core/Type.h"

namespace windows {

class ForceLoginScreen;
class ForceLoginView;
class IAPStroberView;
class LoginConfirmationScreen;
class LoginConfirmationView;
class LoginScreen;
class LoginView;
class NetworkConfigView;
class ProfileWidget;
class ReconnectView;
class ReconnectWindow;
class SelectProfileScreen;
class SelectProfileView;
class WelcomeBackOfferView;
class WelcomeBackTimerPanel;
class WelcomeBackView;
class WelcomeBackWindow;

}  // namespace windows

TypeList windows::Classes() {
    return TypeList()
        .Add<ForceLoginScreen, LoginConfirmationScreen, LoginScreen, SelectProfileScreen>()
        .Add<ReconnectWindow, WelcomeBackWindow>();
}

TypeList windows::Components() {
    return TypeList()
        .Add<ForceLoginView, IAPStroberView, LoginConfirmationView, LoginView, ProfileWidget,
             SelectProfileView>()
        .Add<NetworkConfigView, ReconnectView, WelcomeBackOfferView, WelcomeBackTimerPanel,
             WelcomeBackView>();
}
