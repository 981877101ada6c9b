#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "foundation/StoredValue.h"
#include "settings/IAgreementsController.h"

class IDevice;
class IDeviceClock;
class Loop;

namespace shell {
class UIWindowContainer;
struct GameGlobalConfig;
}  // namespace shell

namespace settings {

class AgreementsView;

// What AgreementsController needs from the advertising.
class IConsent {
public:
    virtual Promise<> ShowForExistingUser() = 0;  // its own questions
    virtual void SetHasUserConsent() = 0;

protected:
    ~IConsent() = default;
};

// Opens the privacy policy and the licence, whose addresses are in GameGlobalConfig, and asks for consent.
class AgreementsController final : public IAgreementsController {
public:
    AgreementsController(Lifetime& scopeLife, Preferences& preferences, IDevice& device,
                         const IDeviceClock& clock, const shell::GameGlobalConfig& config, Loop& loop,
                         const shell::UIWindowContainer& windows, Maybe<IConsent> consent);

    bool IsNeedAgreementView() { return !_gdprApplied.Get(); }

    void Show(Callback<void()> doNext) override;
    void Hide() override;
    void OpenPrivacy() override;
    void OpenLicence() override;

    // Our own window instead of the advertising's.
    void ShowAgreements(AgreementsView& view, Callback<void()> doNext);

    Signal<std::string, std::string, int> agreementRequested;  // what, how it went, after how many seconds

    Lifetime& life;

private:
    Promise<> Ask();
    void Apply();
    void Decline();
    int SecondsShown() const;
    void DoNext() const;

    foundation::StoredValue<bool> _gdprApplied;
    IDevice& _device;
    const IDeviceClock& _clock;
    const shell::GameGlobalConfig& _config;
    Loop& _loop;
    const shell::UIWindowContainer& _windows;
    Maybe<IConsent> _consent;
    Callback<void()> _doNext;
    DateTime _shownAt;
};

}  // namespace settings
