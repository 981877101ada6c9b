#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "shell/ViewContainer.h"
#include "states/IFarmGuest.h"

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
class ITutorial;
}  // namespace tutorial
namespace ui {
class BottomMainScreenView;
}  // namespace ui
namespace world {
class GameWorld;
struct FrameStep;
}  // namespace world

namespace events {

class CurrentEvent;
class RankMainSimpleRatingEventItem;

// What an event shows the player on his farm: that it has begun, and in its own town his rank.
class ThematicEventController final : public states::IFarmGuest {
public:
    ThematicEventController(Lifetime& scopeLife, world::GameWorld& game, const CurrentEvent& event,
                            persistence::GameDataStorage& run,
                            shell::ViewContainer<RankMainSimpleRatingEventItem> badge,
                            shell::ViewContainer<ui::BottomMainScreenView> bar,
                            const tutorial::ITutorial& tutorial, Maybe<tutorial::IHints> hints,
                            const notices::RewardNoticeController& notices, Preferences& preferences,
                            const world::FrameStep& step, Later<states::GameStateMachine> screens);

    void FarmEntered() override;
    void FarmUpdated() override;
    void FarmLeft() override;

    Lifetime& life;

private:
    void WaitAfterOther();
    bool TryOpenEvent();
    bool IsEventNew() const;

    void ShowTown();
    void UpdateRank();
    bool HasNewRank() const;
    void ShowWindowAfterUpdateRank();
    void OpenRanks();
    void ShowTutorArrow();

    world::GameWorld& _game;
    const CurrentEvent& _event;
    persistence::GameDataStorage& _run;
    shell::ViewContainer<RankMainSimpleRatingEventItem> _badge;
    shell::ViewContainer<ui::BottomMainScreenView> _bar;
    const tutorial::ITutorial& _tutorial;
    Maybe<tutorial::IHints> _hints;
    const notices::RewardNoticeController& _notices;
    Preferences& _preferences;
    const world::FrameStep& _step;
    Later<states::GameStateMachine> _screens;

    Phase _visit;
    float _quietFor = 0;
    float _secondsToWait = 0;
    bool _isRankKnown = false;
    bool _hasCome = false;  // and nothing else has let go of the player yet
};

}  // namespace events
