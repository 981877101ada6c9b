#include "settings/SettingsGameState.h"

#include "engine/core/Log.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Device.h"
#include "settings/IAgreementsController.h"
#include "settings/LanguageSettingsGameState.h"
#include "settings/SettingsController.h"
#include "settings/SupportFacts.h"
#include "settings/SupportLetter.h"
#include "shell/GameGlobalConfig.h"
#include "shop/IPurchaseRestorer.h"
#include "states/GameStateMachine.h"

namespace settings {

void SettingsGameState::OnEnter() {
    _settings.ApplySettings();
    BindButtons();
    _facts.Show(*_view);
    const shell::UriConfig& uris = _config.uris;
    _view->EnableGeneralPanelsAndButtons(_config.IsGeneralBuild(), {.store = !uris.rateUsUrlAndroid.empty(),
                                                                    .support = !uris.supportEMail.empty(),
                                                                    .privacy = !uris.privacyUrl.empty(),
                                                                    .licence = !uris.licenseUrl.empty()});
}

void SettingsGameState::BindButtons() {
    On(&SettingsView::closeClicked, [this] { GoBack(); });
    On(&SettingsView::musicClicked, [this] { _settings.OnMusicStateChanged(); });
    On(&SettingsView::soundClicked, [this] { _settings.OnSoundStateChanged(); });
    On(&SettingsView::zoomAnimationClicked, [this] { _settings.OnZoomAnimationStateChanged(); });
    On(&SettingsView::languagesClicked, [this] { _machine->Enter<LanguageSettingsGameState>(); });
    On(&SettingsView::rateClicked, [this] { _device.Open(_config.uris.rateUsUrlAndroid); });
    On(&SettingsView::restoreClicked, OneAtATime([this] { return _purchases.Restore(); }));
    On(&SettingsView::licenseAgreementClicked, [this] { _agreements.OpenLicence(); });
    On(&SettingsView::privacyPolicyClicked, [this] { _agreements.OpenPrivacy(); });
    On(&SettingsView::contactClicked, [this] {
        _facts.Show(*_view);
        _letter.Write(_facts.Ids());
    });
    // A tap on the player's ID copies it to the clipboard.
    On(&SettingsView::idsClicked, [this] {
        if (const std::string ids = _facts.Ids(); !ids.empty()) {
            _device.Copy(ids);
            LogInfo("Text copied to clipboard");
        }
    });
}

void SettingsGameState::GoBack() { _machine->GoBackFrom(*this); }

}  // namespace settings

template<>
Type Describe<settings::SettingsGameState>() {
    return Class<settings::SettingsGameState>("Settings.SettingsGameState")
        .Needs<shell::ViewContainer<settings::SettingsView>, settings::SettingsController,
               Later<states::GameStateMachine>, shop::IPurchaseRestorer, settings::IAgreementsController,
               settings::SupportFacts, settings::SupportLetter, shell::GameGlobalConfig, IDevice>();
}
