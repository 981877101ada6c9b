#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace shell {
class CloseableView;
}

namespace ui {
class BadgeController;
class SettingsToggleButton;
}  // namespace ui

namespace settings {

// What players can choose, and where they find help and the legal texts.
class SettingsView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;
    Signal<> soundClicked;
    Signal<> musicClicked;
    Signal<> zoomAnimationClicked;
    Signal<> languagesClicked;
    Signal<> rateClicked;
    Signal<> contactClicked;
    Signal<> restoreClicked;
    Signal<> privacyPolicyClicked;
    Signal<> licenseAgreementClicked;
    Signal<> loginClicked;
    Signal<> idsClicked;

    // The switches only show the state; a tap doesn't flip them.
    void SetSoundToggle(bool isOn);
    void SetMusicToggle(bool isOn);
    void SetZoomAnimationToggle(bool isOn);
    void SetLoggedIn(bool isLoggedIn);
    void EnableLoginBadge(bool isEnabled);
    void SetSignInIcon(std::string_view picture);  // hidden when the name is empty

    // What support asks for. Empty values aren't shown.
    void SetIds(std::string_view ids);
    void SetPlayerId(std::string_view id);
    void SetConfigCalver(std::string_view calver);
    void SetABBlockUuid(std::string_view uuid);
    void SetVersion(std::string_view version);

    struct Addresses {  // which ones the game has
        bool store;
        bool support;
        bool privacy;
        bool licence;
    };
    // Hides the buttons that lead nowhere, and in the partner's build most of them.
    void EnableGeneralPanelsAndButtons(bool isGeneralBuild, Addresses has);
    void DisableZoomSettings();

private:
    void Created() override;
    void ShowLanguage();
    void FitIds();
    void FitHeight();  // after a panel came or went

    Ref<shell::CloseableView> _closeableView;
    Ref<ui::SettingsToggleButton> _soundToggle;
    Ref<ui::SettingsToggleButton> _musicToggle;
    Ref<ui::SettingsToggleButton> _zoomAnimationsToggle;
    Ref<Object> _zoomSettingsContainer;
    Ref<Button> _languageBtn;
    Ref<Label> _languageText;
    OptionalRef<Object> _languagePanel;
    Ref<Button> _rateBtn;
    Ref<Button> _contactBtn;
    OptionalRef<Object> _rateUSContactUsPanel;
    Ref<Button> _restoreBtn;
    OptionalRef<Object> _restorePanel;
    Ref<Object> _panels;
    Ref<Object> _switches;
    Ref<Object> _switchRows;
    Ref<Object> _legalPanel;
    Ref<Button> _privacyPolicyBtn;
    Ref<Button> _licenseAgreement;
    Ref<Label> _version;
    Ref<Label> _lbIds;
    Ref<Button> _btIds;
    Ref<Label> _velmIDText;
    Ref<Label> _configIDText;
    Ref<Label> _abBlockUuidText;
    Ref<ui::SettingsToggleButton> _btSignIn;
    Ref<ui::BadgeController> _signInBadge;
    Ref<Graphic> _signInIcon;
};

}  // namespace settings
