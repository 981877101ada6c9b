#include "app/Components.h"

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

namespace ui {
class OnOffToggle;
class SettingsToggleButton;
class SystemDialogView;
class UIRootView;
class VersionRewardDialogView;
}  // namespace ui

namespace windows {
class ForceLoginView;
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
        .Add<ui::OnOffToggle, ui::SettingsToggleButton, ui::SystemDialogView, ui::UIRootView,
             ui::VersionRewardDialogView>()
        .Add<windows::ForceLoginView, windows::LoginConfirmationView, windows::LoginView,
             windows::ProfileWidget, windows::SelectProfileView>()
        .Add<windows::NetworkConfigView, windows::ReconnectView, windows::WelcomeBackOfferView,
             windows::WelcomeBackTimerPanel, windows::WelcomeBackView>();
}

}  // namespace app
