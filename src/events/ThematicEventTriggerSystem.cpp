#include "chests/ChestRewardsGameState.h"
#include "economy/IFinanceProcessor.h"
#include "engine/entity/System.h"
#include "events/EndSimpleRatingEventGameState.h"
#include "events/EventCalendar.h"
#include "events/EventRemoval.h"
#include "foundation/TimeCheatPrevention.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/IInterruption.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"

namespace events {

// Follows the calendar, and leads players out of the town of an event that is over.
class ThematicEventTriggerSystem final : public System, public states::IInterruption {
public:
    ThematicEventTriggerSystem(world::GameWorld& game, EventCalendar& calendar, EventRemoval& removal,
                               const foundation::TimeCheatPrevention& trustedClock,
                               const world::FrameStep& step, const economy::IFinanceProcessor& finance,
                               Later<tutorial::ITutorial> tutorial, Later<states::GameStateMachine> screens,
                               Later<states::PauseOverlayGameStateMachine> overlay)
        : _game(game),
          _calendar(calendar),
          _removal(removal),
          _trustedClock(trustedClock),
          _step(step),
          _finance(finance),
          _tutorial(tutorial),
          _screens(screens),
          _overlay(overlay) {}

    void Initialise() override {
        if (!_calendar.Recall()) {
            _removal.CompleteThematicEvent();
            _calendar.LookForNext(_trustedClock.GetDateTimeUTC());
        }
    }

    // The end of an event isn't announced to players who have never seen its town.
    void Execute() override {
        _untilRefresh -= _step.seconds;
        if (_untilRefresh >= 0) {
            return;
        }
        _untilRefresh += 1;
        if (!IsOver()) {
            _calendar.Update(_trustedClock.GetDateTimeUTC());
        } else if (IsQuiet() && !IsVisited()) {
            _removal.CompleteThematicEvent();
        }
    }

    // Only in the event's town: elsewhere, players collect their prizes whenever they like.
    Turn Waits() override {
        const bool isThere = _game.Has<world::UseEventPieCurrency>();
        return isThere && IsOver() && IsVisited() && IsQuiet() ? Turn::EventOver : Turn::None;
    }
    void Come() override { _screens->Enter<EndSimpleRatingEventGameState>(); }

private:
    bool IsOver() const { return _calendar.IsOver(_trustedClock.GetDateTimeUTC()); }
    bool IsVisited() const { return _game.Get<world::CurrentThematicEvent>().isVisited; }

    // The window at the end of an event waits for the tutorial, a purchase and other windows.
    bool IsQuiet() {
        if (_finance.IsPurchaseProcessing() || !_tutorial->IsPassed()) {
            return false;
        }
        if (_screens->IsActive<chests::ChestRewardsGameState>()) {
            _screens->ClearHistory();  // the farm comes after the chest
            return false;
        }
        return _overlay->IsActive<states::EmptyPauseOverlayGameState>() &&
               _screens->IsActive<states::CoreGameState>() && !_game.Has<world::SwitchingLevel>();
    }

    world::GameWorld& _game;
    EventCalendar& _calendar;
    EventRemoval& _removal;
    const foundation::TimeCheatPrevention& _trustedClock;
    const world::FrameStep& _step;
    const economy::IFinanceProcessor& _finance;
    Later<tutorial::ITutorial> _tutorial;
    Later<states::GameStateMachine> _screens;
    Later<states::PauseOverlayGameStateMachine> _overlay;
    float _untilRefresh = 0;
};

}  // namespace events

template<>
Type Describe<events::ThematicEventTriggerSystem>() {
    using namespace events;
    return Class<ThematicEventTriggerSystem>("Events.ThematicEventTriggerSystem")
        .Is<states::IInterruption>()
        .Needs<world::GameWorld, EventCalendar, EventRemoval, foundation::TimeCheatPrevention,
               world::FrameStep, economy::IFinanceProcessor, Later<tutorial::ITutorial>,
               Later<states::GameStateMachine>, Later<states::PauseOverlayGameStateMachine>>();
}
