#include "app/Components.h"

#include "scene/Classes.h"
#include "ui/Components.h"

class Animator;
class Director;
class Figure;
class ModalShade;
class ParticleSystem;
class WindowView;

namespace foundation {
class DestroyOnWake;
class DontDestroyObject;
}  // namespace foundation

namespace shell {
class CloseableView;
class ForceUpdateView;
class LoaderCanvas;
class LoaderView;
class TitleView;
}  // namespace shell

namespace tutorial {
class LockScreenView;
class TouchRelay;
}  // namespace tutorial

namespace windows {
class ForceLoginView;
class IAPStroberView;
class LoginConfirmationView;
class LoginView;
class NetworkConfigView;
class ProfileWidget;
class ReconnectView;
class SelectProfileView;
class WelcomeBackOfferView;
class WelcomeBackTimerPanel;
class WelcomeBackView;
}  // namespace windows

namespace app {

TypeList Components() {
    return TypeList()
        .Add<Animator, Director, Figure, ModalShade, ParticleSystem, WindowView>()
        .Add<foundation::DestroyOnWake, foundation::DontDestroyObject>()
        .Add<shell::CloseableView, shell::ForceUpdateView, shell::LoaderCanvas, shell::LoaderView,
             shell::TitleView>()
        .Add<tutorial::LockScreenView, tutorial::TouchRelay>()
        .Add(ui::Components())
        .Add<windows::ForceLoginView, windows::IAPStroberView, windows::LoginConfirmationView,
             windows::LoginView, windows::ProfileWidget, windows::SelectProfileView>()
        .Add<windows::NetworkConfigView, windows::ReconnectView, windows::WelcomeBackOfferView,
             windows::WelcomeBackTimerPanel, windows::WelcomeBackView>()
        .Add(scene::Components());
}

}  // namespace app
