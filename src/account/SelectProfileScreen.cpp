#include "account/SelectProfileScreen.h"

#include "account/ProfileWidget.h"
#include "account/SelectProfileView.h"
#include "engine/core/Log.h"
#include "engine/device/DeviceClock.h"
#include "engine/stage/Button.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "foundation/ScientificNotation.h"
#include "shell/LoaderCanvas.h"
#include "tutorial/LockScreenView.h"
#include "ui/UIRootView.h"

namespace account {

SelectProfileScreen::SelectProfileScreen(Lifetime& scopeLife, const shell::LoaderCanvas& loader,
                                         Holder<ui::UIRootView> level,
                                         Holder<tutorial::LockScreenView> lockScreen, Views& views,
                                         const IDeviceClock& deviceClock)
    : UIScreen(scopeLife),
      _loader(loader),
      _level(level),
      _lockScreen(lockScreen),
      _views(views),
      _deviceClock(deviceClock) {}

Promise<ProfileConflictResult> SelectProfileScreen::Choose(ProfileConflictInfo local,
                                                           ProfileConflictInfo remote) {
    _local = local;
    _remote = remote;
    co_await ShowAndWait();
    co_return _result;
}

Promise<> SelectProfileScreen::DoShow(Lifetime& visit) {
    Object& root = _level ? _level->OverlayRoot() : _loader.Root();
    _view = _views.Instantiate("SelectProfile", root).Find<SelectProfileView>();
    Fill(*_view->leftProfileWidget, _local);
    Fill(*_view->rightProfileWidget, _remote);
    const auto select = [&](Button& button, ProfileConflictResult result) {
        button.clicked.Subscribe(visit, [this, result] { Select(result); });
    };
    select(*_view->btLeftSelect, ProfileConflictResult::LocalSelected);
    select(*_view->btRightSelect, ProfileConflictResult::RemoteSelected);
    if (_lockScreen) {
        _lockScreen->AddUnlocker(*_view);  // until the view is gone
    }
    return _view->Show();
}

Promise<> SelectProfileScreen::DoHide() {
    co_await _view->Hide();
    Destroy(_view->Owner());
}

// What tells the two saves apart: town, gems, pies, and the date in local time.
void SelectProfileScreen::Fill(ProfileWidget& widget, const ProfileConflictInfo& profile) const {
    std::string date = ", ";
    if (const auto& written = profile.lastWriteTimeUTC) {
        const std::string text = (*written + _deviceClock.LocalOffset(*written)).ToText();
        date = text.substr(0, 10) + ", " + text.substr(11, 5);
    }
    widget.SetProfileWidget(std::to_string(profile.levelNumber),
                            foundation::ToShortString(profile.hardCurrency),
                            foundation::ToShortString(profile.pieCurrency), date);
}

void SelectProfileScreen::Select(ProfileConflictResult result) {
    LogInfo(result == ProfileConflictResult::LocalSelected ? "LocalSelected" : "RemoteSelected");
    _result = result;
    Hide();
}

}  // namespace account

template<>
Type Describe<account::SelectProfileScreen>() {
    using namespace account;
    return Class<SelectProfileScreen>("Account.SelectProfileScreen")
        .Needs<Lifetime, shell::LoaderCanvas, Holder<ui::UIRootView>, Holder<tutorial::LockScreenView>, Views,
               IDeviceClock>();
}
