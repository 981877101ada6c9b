#include "engine/entity/System.h"
#include "persistence/UserLoginService.h"
#include "settings/EnterSettingsView.h"
#include "settings/SettingsView.h"
#include "shell/ViewContainer.h"

namespace settings {

// Signing in is optional, so no red dot asks for it.
class UserLoginBadgeSystem final : public System {
public:
    UserLoginBadgeSystem(persistence::UserLoginService& login, shell::ViewContainer<EnterSettingsView> button,
                         shell::ViewContainer<SettingsView> window)
        : _login(login), _button(button), _window(window) {}

    void Initialise() override {
        _login.changedUserId.Subscribe(_life, [this] { Update(); });
        Update();
    }
    void TearDown() override { _life.End(); }

private:
    void Update() {
        _button->EnableBadge(false);
        _window->EnableLoginBadge(false);
    }

    persistence::UserLoginService& _login;
    shell::ViewContainer<EnterSettingsView> _button;
    shell::ViewContainer<SettingsView> _window;
    Lifetime _life;
};

}  // namespace settings

template<>
Type Describe<settings::UserLoginBadgeSystem>() {
    return Class<settings::UserLoginBadgeSystem>("Settings.UserLoginBadgeSystem")
        .Needs<persistence::UserLoginService, shell::ViewContainer<settings::EnterSettingsView>,
               shell::ViewContainer<settings::SettingsView>>();
}
