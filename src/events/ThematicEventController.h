#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "shell/ViewContainer.h"
#include "states/IFarmListener.h"
#include "states/IInterruption.h"

class Preferences;

namespace notices {
class RewardNoticeController;
}
namespace persistence {
struct GameDataStorage;
}
namespace states {
class GameStateMachine;
}
namespace tutorial {
class IHints;
}
namespace ui {
class BottomMainScreenView;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class EventIntroduction;
class RankMainSimpleRatingEventItem;

// Shows on the farm that an event has begun, and in the event's own town the player's rank.
class ThematicEventController final : public states::IFarmListener, public states::IInterruption {
public:
    ThematicEventController(world::GameWorld& game, const CurrentEvent& event,
                            const EventIntroduction& introduction, persistence::GameDataStorage& run,
                            shell::ViewContainer<RankMainSimpleRatingEventItem> badge,
                            shell::ViewContainer<ui::BottomMainScreenView> bar, Maybe<tutorial::IHints> hints,
                            const notices::RewardNoticeController& notices, Preferences& preferences,
                            Later<states::GameStateMachine> screens);

    void FarmEntered() override;
    void FarmUpdated() override;
    void FarmLeft() override;

    Turn Waits() override;
    void Come() override;

    Lifetime life;

private:
    bool HasNewRank() const;
    bool IsButtonUnknown() const;

    void ShowTown();
    void UpdateRank();
    void OpenRanks();

    world::GameWorld& _game;
    const CurrentEvent& _event;
    const EventIntroduction& _introduction;
    persistence::GameDataStorage& _run;
    shell::ViewContainer<RankMainSimpleRatingEventItem> _badge;
    shell::ViewContainer<ui::BottomMainScreenView> _bar;
    Maybe<tutorial::IHints> _hints;
    const notices::RewardNoticeController& _notices;
    Preferences& _preferences;
    Later<states::GameStateMachine> _screens;

    Phase _visit;
    bool _isRankShown = false;
    bool _pointsAtButton = false;
    bool _isEventLater = false;  // until the player comes to the farm again
};

}  // namespace events
