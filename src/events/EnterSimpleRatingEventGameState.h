#pragma once

#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Localisation;

namespace foundation {
class TimeCheatPrevention;
}
namespace shell {
class IAssetProvider;
}
namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
}
namespace events {

class CurrentEvent;
class EnterSimpleRatingEventView;
class EventIntroduction;
class EventJourney;

// The player reads about the event, and can set out if it is running and they have come far enough.
class EnterSimpleRatingEventGameState final : public states::IGameState,
                                              public shell::IEnterState,
                                              public shell::IUiWindowState,
                                              public states::IUpdatable {
public:
    static constexpr Traits traits = FullScreenWindow | PersistentState;

    EnterSimpleRatingEventGameState(const world::GameWorld& game, const CurrentEvent& event,
                                    EventIntroduction& introduction, EventJourney& journey,
                                    shell::ViewContainer<EnterSimpleRatingEventView> view,
                                    shell::IAssetProvider& assets, const Localisation& texts,
                                    const foundation::TimeCheatPrevention& trustedClock,
                                    Later<states::GameStateMachine> screens);

    void OnEnter() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void GoBack();
    void Fill();
    void FillRewards();
    void SetTimer();
    void SetStartButton();

    const world::GameWorld& _game;
    const CurrentEvent& _event;
    EventIntroduction& _introduction;
    EventJourney& _journey;
    shell::ViewContainer<EnterSimpleRatingEventView> _view;
    shell::IAssetProvider& _assets;
    const Localisation& _texts;
    const foundation::TimeCheatPrevention& _trustedClock;
    Later<states::GameStateMachine> _screens;
};

}  // namespace events
