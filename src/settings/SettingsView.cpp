#include "settings/SettingsView.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Stage.h"
#include "shell/CloseableView.h"
#include "ui/BadgeController.h"
#include "ui/SettingsToggleButton.h"

#include <algorithm>

namespace settings {

namespace {

void Write(Label& label, std::string_view term, std::string_view value) {
    const Localisation& texts = label.Owner().OnStage().looks->texts;
    label.SetText(value.empty() ? "" : texts.Translate(term, {value}));
}

}  // namespace

void SettingsView::Visit(Fields& f) {
    f("closeableView", _closeableView)("soundToggle", _soundToggle)("musicToggle", _musicToggle);
    f("zoomAnimationsToggle", _zoomAnimationsToggle)("zoomSettingsContainer", _zoomSettingsContainer);
    f("languageBtn", _languageBtn)("languageText", _languageText)("languagePanel", _languagePanel);
    f("rateBtn", _rateBtn)("contactBtn", _contactBtn)("rateUSContactUsPanel", _rateUSContactUsPanel);
    f("restoreBtn", _restoreBtn)("restorePanel", _restorePanel)("privacyPolicyBtn", _privacyPolicyBtn);
    f("panels", _panels)("switches", _switches)("switchRows", _switchRows)("legalPanel", _legalPanel);
    f("licenseAgreement", _licenseAgreement)("version", _version)("lbIds", _lbIds)("btIds", _btIds);
    f("velmIDText", _velmIDText)("configIDText", _configIDText)("abBlockUuidText", _abBlockUuidText);
    f("btSignIn", _btSignIn)("signInBadge", _signInBadge)("signInIcon", _signInIcon);
}

void SettingsView::Created() {
    const std::pair<Signal<>*, Signal<>*> clicks[] = {
        {&_closeableView->closeClicked, &closeClicked},
        {&_soundToggle->clicked, &soundClicked},
        {&_musicToggle->clicked, &musicClicked},
        {&_zoomAnimationsToggle->clicked, &zoomAnimationClicked},
        {&_btSignIn->clicked, &loginClicked},
        {&_languageBtn->clicked, &languagesClicked},
        {&_rateBtn->clicked, &rateClicked},
        {&_contactBtn->clicked, &contactClicked},
        {&_restoreBtn->clicked, &restoreClicked},
        {&_privacyPolicyBtn->clicked, &privacyPolicyClicked},
        {&_licenseAgreement->clicked, &licenseAgreementClicked},
        {&_btIds->clicked, &idsClicked},
    };
    for (const auto& [click, told] : clicks) {
        click->Subscribe(life, [signal = told] { signal->Raise(); });
    }
    ShowLanguage();
    Owner().OnStage().looks->texts.changed.Subscribe(life, [this] { ShowLanguage(); });
}

void SettingsView::ShowLanguage() {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _languageText->SetTerm("Window/Languages/" + texts.Language());
}

void SettingsView::SetSoundToggle(bool isOn) { _soundToggle->SetInitialToggleState(isOn); }
void SettingsView::SetMusicToggle(bool isOn) { _musicToggle->SetInitialToggleState(isOn); }
void SettingsView::SetZoomAnimationToggle(bool isOn) { _zoomAnimationsToggle->SetInitialToggleState(isOn); }
void SettingsView::SetLoggedIn(bool isLoggedIn) { _btSignIn->SetInitialToggleState(isLoggedIn); }
void SettingsView::EnableLoginBadge(bool isEnabled) { _signInBadge->SetState(isEnabled); }

void SettingsView::SetSignInIcon(std::string_view picture) {
    _signInIcon->Owner().SetActive(!picture.empty());
    _signInIcon->SetPicture(picture);
}

void SettingsView::SetIds(std::string_view ids) { _lbIds->SetText(ids); }
void SettingsView::SetPlayerId(std::string_view id) { Write(*_velmIDText, "Window/Settings/Player", id); }
void SettingsView::SetConfigCalver(std::string_view calver) {
    const bool isBuiltIn = calver == "built-in";  // all others are numbers
    Write(*_configIDText, isBuiltIn ? "Window/Settings/Config/BuiltIn" : "Window/Settings/Config", calver);
}
void SettingsView::SetABBlockUuid(std::string_view uuid) {
    Write(*_abBlockUuidText, "Window/Settings/Group", uuid);
}

void SettingsView::SetVersion(std::string_view version) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _version->Owner().SetActive(!version.empty());
    _version->SetText(texts.Translate("Window/Settings/Version", {version}));
}

void SettingsView::EnableGeneralPanelsAndButtons(bool isGeneralBuild, Addresses has) {
    _rateBtn->Owner().SetActive(has.store);
    _contactBtn->Owner().SetActive(has.support);
    _privacyPolicyBtn->Owner().SetActive(has.privacy);
    _licenseAgreement->Owner().SetActive(has.licence);
    const std::pair<Ref<Object>, bool> panels[] = {
        {_rateUSContactUsPanel, has.store || has.support},
        {_restorePanel, true},
        {_languagePanel, true},
        {_legalPanel, has.privacy || has.licence},
    };
    for (const auto& [panel, isUseful] : panels) {
        if (panel) {
            panel->SetActive(isGeneralBuild && isUseful);
        }
    }
    FitHeight();
}

void SettingsView::DisableZoomSettings() {
    _zoomSettingsContainer->SetActive(false);
    FitHeight();
}

// The ids of the platform stand below the player's own.
void SettingsView::FitIds() {
    constexpr float line = 20;
    constexpr float aroundLines = 26;
    constexpr float all = 106;
    const std::string& own = _lbIds->Text();
    const bool hasOthers = !(_velmIDText->Text() + _configIDText->Text() + _abBlockUuidText->Text()).empty();
    _btIds->Owner().SetActive(hasOthers || !own.empty());
    _btIds->Owner().place.size.y =
        hasOthers ? all : aroundLines + line * static_cast<float>(std::ranges::count(own, '\n'));
}

void SettingsView::FitHeight() {
    constexpr float row = 60;
    constexpr float edge = 12;           // of the panel with the switches
    constexpr float aroundPanels = 168;  // for the title and the version
    float height = edge;
    for (const auto& toggle : _switchRows->Children()) {
        height += toggle->ActiveSelf() ? row : 0;
    }
    _switches->place.size.y = height;
    FitIds();
    float all = aroundPanels - _panels->arrange.gap.y;
    for (const auto& panel : _panels->Children()) {
        all += panel->ActiveSelf() ? panel->place.size.y + _panels->arrange.gap.y : 0;
    }
    Owner().place.size.y = all;
}

}  // namespace settings

template<>
Type Describe<settings::SettingsView>() {
    return Class<settings::SettingsView>("Settings.SettingsView");
}
