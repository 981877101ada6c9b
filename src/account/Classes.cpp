#include "account/Classes.h"

#include "engine/core/Type.h"

namespace account {

class ForceLoginMockController;
class ForceLoginScreen;
class ForceLoginView;
class LoginConfirmationScreen;
class LoginConfirmationView;
class LoginScreen;
class LoginView;
class NetworkConfigView;
class ProfileWidget;
class ReconnectScreen;
class ReconnectView;
class SelectProfileScreen;
class SelectProfileView;

}  // namespace account

TypeList account::Classes() {
    return TypeList()
        .Add<ForceLoginMockController, ForceLoginScreen, LoginConfirmationScreen, LoginScreen,
             ReconnectScreen, SelectProfileScreen>();
}

TypeList account::Components() {
    return TypeList()
        .Add<ForceLoginView, LoginConfirmationView, LoginView, NetworkConfigView, ProfileWidget,
             ReconnectView, SelectProfileView>();
}
