#include "engine/core/Needs.h"
#include "engine/entity/World.h"
#include "services/ProjectNotificationsService.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "welcome/WelcomeBackEcsController.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Queries.h"

#include <algorithm>

namespace services {

namespace {

// After this many hours players are reminded of their farm, each time with a different text.
constexpr int hoursAway[] = {12, 20, 32, 50};

}  // namespace

// Schedules reminders when the player leaves the game, after cancelling those from last time.
class NotificationController : public IInitialise {
public:
    NotificationController(Lifetime& scopeLife, states::PauseOverlayGameStateMachine& pauses,
                           ProjectNotificationsService& notifications)
        : life(scopeLife), _notifications(notifications), _pauses(pauses) {}

    void OnInitialise() override {
        _pauses.beforeStateChanged.Subscribe(life, [this](shell::IState*, shell::IState* next) {
            if (dynamic_cast<states::PauseOnGameState*>(next)) {
                TakeBack();
                _ids = Remind(_notifications);
            } else if (dynamic_cast<states::PauseOffGameState*>(next) && EndsWithReturn()) {
                TakeBack();
            }
        });
    }

    Lifetime& life;

protected:
    using Ids = std::vector<std::string>;

    virtual Ids Remind(ProjectNotificationsService& notifications) = 0;
    virtual bool EndsWithReturn() const { return true; }

private:
    void TakeBack() {
        for (const std::string& id : std::exchange(_ids, {})) {
            _notifications.CancelNotification(id);
        }
    }

    ProjectNotificationsService& _notifications;
    states::PauseOverlayGameStateMachine& _pauses;
    Ids _ids;
};

// Reminds players who stay away for long. A short look at the farm doesn't cancel these reminders.
class ComeBackNotificationController final : public NotificationController {
public:
    ComeBackNotificationController(Lifetime& scopeLife, states::PauseOverlayGameStateMachine& pauses,
                                   ProjectNotificationsService& notifications)
        : NotificationController(scopeLife, pauses, notifications) {}

private:
    Ids Remind(ProjectNotificationsService& notifications) override {
        Ids ids;
        for (const int hours : hoursAway) {
            ids.push_back(notifications.SetComeBackNotification(hours));
        }
        return ids;
    }
    bool EndsWithReturn() const override { return false; }
};

// Tells the player that the free chest can be opened again.
class FreeChestNotificationController final : public NotificationController {
public:
    FreeChestNotificationController(Lifetime& scopeLife, states::PauseOverlayGameStateMachine& pauses,
                                    ProjectNotificationsService& notifications, const world::GameWorld& game)
        : NotificationController(scopeLife, pauses, notifications), _game(game) {}

private:
    Ids Remind(ProjectNotificationsService& notifications) override {
        if (!world::CanPayWithVideos(_game)) {
            return {};  // then this chest comes only with game events, for gems
        }
        const Entity chest = _game.EntityOf<world::FreeChestByAds>();
        const auto* wait = chest.Alive() ? chest.Try<world::GlobalTimer>() : nullptr;
        return wait ? Ids{notifications.SetFreeChestNotification(Duration::Seconds(wait->current))} : Ids();
    }

    const world::GameWorld& _game;
};

// Calls players back to their coins: when a boost has ended, and when their farms have stopped earning, which
// they do after some hours. A boost that ends before an absence would be paid brings no reminder.
class WelcomeBackNotificationController final : public NotificationController {
public:
    WelcomeBackNotificationController(Lifetime& scopeLife, states::PauseOverlayGameStateMachine& pauses,
                                      ProjectNotificationsService& notifications,
                                      const welcome::WelcomeBackEcsController& absence,
                                      world::GameWorld& game)
        : NotificationController(scopeLife, pauses, notifications),
          _absence(absence),
          _boosters(game.Select(All<world::Booster, world::Timer>())) {}

private:
    Ids Remind(ProjectNotificationsService& notifications) override {
        Ids ids{notifications.SetWelcomeBackNotification(
            Duration::Seconds(_absence.GetOfflineIdleTime() * Duration::secondsInHour))};
        float longest = 0;
        for (const Entity booster : _boosters) {
            longest = std::max(longest, booster.Get<world::Timer>().current);
        }
        if (longest >= welcome::WelcomeBackEcsController::minBorder) {
            ids.push_back(notifications.SetBoosterNotification(Duration::Seconds(longest)));
        }
        return ids;
    }

    const welcome::WelcomeBackEcsController& _absence;
    const Group& _boosters;
};

}  // namespace services

using namespace services;

template<>
Type Describe<ComeBackNotificationController>() {
    return Class<ComeBackNotificationController>("Services.ComeBackNotificationController")
        .Needs<Lifetime, states::PauseOverlayGameStateMachine, ProjectNotificationsService>();
}
template<>
Type Describe<FreeChestNotificationController>() {
    return Class<FreeChestNotificationController>("Services.FreeChestNotificationController")
        .Needs<Lifetime, states::PauseOverlayGameStateMachine, ProjectNotificationsService,
               world::GameWorld>();
}
template<>
Type Describe<WelcomeBackNotificationController>() {
    return Class<WelcomeBackNotificationController>("Services.WelcomeBackNotificationController")
        .Needs<Lifetime, states::PauseOverlayGameStateMachine, ProjectNotificationsService,
               welcome::WelcomeBackEcsController, world::GameWorld>();
}
