#include "settings/AgreementsController.h"

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceClock.h"
#include "engine/stage/Loop.h"
#include "settings/AgreementsView.h"
#include "shell/GameGlobalConfig.h"
#include "shell/UIWindowContainer.h"

namespace settings {

AgreementsController::AgreementsController(Lifetime& scopeLife, Preferences& preferences, IDevice& device,
                                           const IDeviceClock& clock, const shell::GameGlobalConfig& config,
                                           Loop& loop, const shell::UIWindowContainer& windows,
                                           Maybe<IConsent> consent)
    : life(scopeLife),
      _gdprApplied(preferences, "BaseAgreementsController.GdprApplied", false),
      _device(device),
      _clock(clock),
      _config(config),
      _loop(loop),
      _windows(windows),
      _consent(consent) {}

void AgreementsController::DoNext() const {
    if (_doNext) {
        _doNext();
    }
}

void AgreementsController::Show(Callback<void()> doNext) {
    _doNext = std::move(doNext);
    Ask();
}

// The game goes on, however the question ends.
Promise<> AgreementsController::Ask() {
    if (_consent) {
        try {
            co_await _consent->ShowForExistingUser();
        } catch (const std::exception&) {
            LogException(std::current_exception(), "AgreementsController");
        }
    }
    agreementRequested.Raise("GDPR", "show", 0);
    DoNext();
}

void AgreementsController::ShowAgreements(AgreementsView& view, Callback<void()> doNext) {
    _doNext = std::move(doNext);
    view.applied.Subscribe(life, [this] { Apply(); });
    view.closeClicked.Subscribe(life, [this] { Decline(); });
    view.privacyPolicyClicked.Subscribe(life, [this] { OpenPrivacy(); });
    view.termsOfUseClicked.Subscribe(life, [this] { OpenLicence(); });
    _shownAt = _clock.Now();
    view.Show();
}

int AgreementsController::SecondsShown() const {
    return static_cast<int>((_clock.Now() - _shownAt).TotalSeconds());
}

void AgreementsController::Apply() {
    agreementRequested.Raise("GDPR", "accept", SecondsShown());
    _gdprApplied.Set(true);
    if (_consent) {
        _consent->SetHasUserConsent();
    }
    DoNext();
}

void AgreementsController::Decline() {
    agreementRequested.Raise("GDPR", "decline", SecondsShown());
    _loop.Quit();
}

void AgreementsController::Hide() {
    for (AgreementsView* view : _windows.GetWindows<AgreementsView>()) {
        view->Hide(true);
    }
}

void AgreementsController::OpenPrivacy() { _device.Open(_config.uris.privacyUrl); }
void AgreementsController::OpenLicence() { _device.Open(_config.uris.licenseUrl); }

}  // namespace settings

template<>
Type Describe<settings::AgreementsController>() {
    return Class<settings::AgreementsController>("Settings.AgreementsController")
        .Is<settings::IAgreementsController>()
        .Needs<Lifetime, Preferences, IDevice, IDeviceClock, shell::GameGlobalConfig, Loop,
               shell::UIWindowContainer, Maybe<settings::IConsent>>();
}
