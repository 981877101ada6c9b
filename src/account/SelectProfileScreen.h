#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Needs.h"
#include "engine/stage/Ref.h"
#include "ui/UIScreen.h"

#include <optional>

class IDeviceClock;
class Views;

namespace shell {
class LoaderCanvas;
}

namespace tutorial {
class LockScreenView;
}

namespace ui {
class UIRootView;
}

namespace account {

class ProfileWidget;
class SelectProfileView;

// What the player is told about each farm when there are two.
struct ProfileConflictInfo {
    int levelNumber = 0;
    double hardCurrency = 0;
    double pieCurrency = 0;
    std::optional<DateTime> lastWriteTimeUTC = {};
};

enum class ProfileConflictResult { LocalSelected, RemoteSelected };

// Lets the player choose between two saves after a login: the farm of this device and another one. Nothing
// shows it yet: an IRemoteProfileController has to ask. Between the save of this device and that of the game
// server, PlayerProfileService chooses by itself. The window exists only while it is shown, and works with
// and without a level.
class SelectProfileScreen final : public ui::UIScreen {
public:
    SelectProfileScreen(Lifetime& scopeLife, const shell::LoaderCanvas& loader, Holder<ui::UIRootView> level,
                        Holder<tutorial::LockScreenView> lockScreen, Views& views,
                        const IDeviceClock& deviceClock);

    Promise<ProfileConflictResult> Choose(ProfileConflictInfo local, ProfileConflictInfo remote);

private:
    Promise<> DoShow(Lifetime& visit) override;
    Promise<> DoHide() override;
    void Fill(ProfileWidget& widget, const ProfileConflictInfo& profile) const;
    void Select(ProfileConflictResult result);

    const shell::LoaderCanvas& _loader;
    Holder<ui::UIRootView> _level;
    Holder<tutorial::LockScreenView> _lockScreen;
    Views& _views;
    const IDeviceClock& _deviceClock;

    ProfileConflictInfo _local;
    ProfileConflictInfo _remote;
    ProfileConflictResult _result = ProfileConflictResult::LocalSelected;
    Ref<SelectProfileView> _view;
};

}  // namespace account
