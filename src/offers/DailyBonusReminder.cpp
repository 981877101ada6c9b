#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "engine/stage/Touch.h"
#include "offers/DailyBonusGameState.h"
#include "states/IInterruption.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "ui/IScreens.h"
#include "welcome/WelcomeBackStates.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

namespace offers {

namespace {

constexpr float away = 300;  // seconds without a touch, after which the next one counts as a return

}  // namespace

// Opens the window of the daily bonus by itself, for players who have come back. A bonus that becomes ready
// at midnight doesn't interrupt them. In an event's town it waits until they are home: the counter there
// doesn't show the pies that it brings.
class DailyBonusReminder final : public IInitialise, public ITick, public states::IInterruption {
public:
    DailyBonusReminder(Lifetime& scopeLife, Later<ui::IScreens> screens,
                       Later<states::PauseOverlayGameStateMachine> machine, Maybe<IDailyBonus> bonus,
                       const world::GameWorld& game, const Touch& touch)
        : life(scopeLife), _screens(screens), _machine(machine), _bonus(bonus), _game(game), _touch(touch) {}

    Lifetime& life;

    void OnInitialise() override {
        _screens->pauseChanged.Subscribe(life, [this] {
            if (_machine->IsActive<welcome::WelcomeBackGameState>()) {
                HasReturned();
            }
        });
    }

    // Players who never leave the game get no welcome.
    void OnTick(float) override {
        if (!_touch.Fingers().empty() && _touch.UntouchedFor() >= away) {
            HasReturned();
        }
    }

    Turn Waits() override {
        const bool isHome = !_game.Has<world::UseEventPieCurrency>();
        return _isDue && isHome && _bonus->IsReady() ? Turn::DailyBonus : Turn::None;
    }
    // Once a visit, even if a fault kept the player from getting the bonus.
    void Come() override {
        _isDue = false;
        _machine->Enter<DailyBonusGameState>();
    }

private:
    void HasReturned() { _isDue = _bonus && _bonus->IsReady(); }

    Later<ui::IScreens> _screens;
    Later<states::PauseOverlayGameStateMachine> _machine;
    Maybe<IDailyBonus> _bonus;
    const world::GameWorld& _game;
    const Touch& _touch;
    bool _isDue = false;
};

}  // namespace offers

template<>
Type Describe<offers::DailyBonusReminder>() {
    return Class<offers::DailyBonusReminder>("Offers.DailyBonusReminder")
        .Is<states::IInterruption>()
        .Needs<Lifetime, Later<ui::IScreens>, Later<states::PauseOverlayGameStateMachine>,
               Maybe<offers::IDailyBonus>, world::GameWorld, Touch>();
}
