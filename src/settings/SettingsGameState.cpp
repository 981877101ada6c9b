#include "settings/SettingsGameState.h"

#include "definitions/GlobalConstants.h"
#include "economy/IInappController.h"
#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Localisation.h"
#include "persistence/IAuthController.h"
#include "settings/IAgreementsController.h"
#include "settings/IPlatformIds.h"
#include "settings/LanguageSettingsGameState.h"
#include "settings/SettingsController.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "states/GameStateMachine.h"

namespace settings {

SettingsGameState::SettingsGameState(shell::ViewContainer<SettingsView> view, SettingsController& settings,
                                     Later<states::GameStateMachine> machine,
                                     economy::IInappController& store, IAgreementsController& agreements,
                                     const persistence::IAuthController& account,
                                     const shell::GameGlobalConfig& config,
                                     const shell::DefinitionsHolder& definitions,
                                     const Application& application, const Localisation& texts,
                                     IDevice& device, Maybe<IPlatformIds> platform)
    : _view(view),
      _settings(settings),
      _machine(machine),
      _store(store),
      _agreements(agreements),
      _account(account),
      _config(config),
      _definitions(definitions),
      _application(application),
      _texts(texts),
      _device(device),
      _platform(platform) {}

void SettingsGameState::OnEnter() {
    _settings.ApplySettings();
    BindButtons();
    UpdateIds();
    _view->SetVersion(_application.version);
    _view->EnableGeneralPanelsAndButtons(_config.IsGeneralBuild());
    if (_definitions.Get<definitions::GlobalConstants>().disableZoomOnUpgrades) {
        _view->DisableZoomSettings();
    }
}

void SettingsGameState::BindButtons() {
    On(&SettingsView::closeClicked, [this] { GoBack(); });
    On(&SettingsView::musicClicked, [this] { _settings.OnMusicStateChanged(); });
    On(&SettingsView::soundClicked, [this] { _settings.OnSoundStateChanged(); });
    On(&SettingsView::zoomAnimationClicked, [this] { _settings.OnZoomAnimationStateChanged(); });
    On(&SettingsView::languagesClicked, [this] { _machine->Enter<LanguageSettingsGameState>(); });
    On(&SettingsView::rateClicked, [this] { _device.Open(_config.uris.rateUsUrlAndroid); });
    On(&SettingsView::restoreClicked, [this] { _store.RestorePurchases(); });
    On(&SettingsView::licenseAgreementClicked, [this] { _agreements.OpenLicence(); });
    On(&SettingsView::privacyPolicyClicked, [this] { _agreements.OpenPrivacy(); });
    On(&SettingsView::contactClicked, [this] {
        UpdateIds();
        _settings.OpenContact(_ids);
    });
    On(&SettingsView::idsClicked, [this] {
        if (!_ids.empty()) {
            _device.Copy(_ids);
            LogInfo("Text copied to clipboard");
        }
    });
}

// The partner knows his players by other ids.
void SettingsGameState::UpdateIds() {
    if (_config.IsGeneralBuild()) {
        _ids = _account.UserId() > 0
                   ? _texts.Translate("Window/Settings/UserId", {std::to_string(_account.UserId())}) + "\n"
                   : "";
        if (const std::string id = _platform ? _platform->AttributionId() : ""; !id.empty()) {
            _ids += "AF ID: " + id + "\n";
        }
    }
    _view->SetIds(_config.IsGeneralBuild() ? _ids : "");
    _view->SetPlayerId(_platform ? _platform->PlayerId() : "");

    constexpr std::string_view between = "__";
    const std::string calver = _platform ? _platform->ConfigCalver() : "";
    const std::size_t end = calver.find(between);
    _view->SetConfigCalver(calver.substr(0, end));
    _view->SetABBlockUuid(end == calver.npos ? "" : calver.substr(end + between.size()));
}

void SettingsGameState::GoBack() { _machine->GoBackFrom(*this); }

}  // namespace settings

template<>
Type Describe<settings::SettingsGameState>() {
    return Class<settings::SettingsGameState>("Settings.SettingsGameState")
        .Needs<shell::ViewContainer<settings::SettingsView>, settings::SettingsController,
               Later<states::GameStateMachine>, economy::IInappController, settings::IAgreementsController,
               persistence::IAuthController, shell::GameGlobalConfig, shell::DefinitionsHolder, Application,
               Localisation, IDevice, Maybe<settings::IPlatformIds>>();
}
