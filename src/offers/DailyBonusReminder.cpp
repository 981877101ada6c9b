#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "notices/RewardNoticeController.h"
#include "offers/DailyBonusGameState.h"
#include "states/IFarmGuest.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "tutorial/ITutorial.h"
#include "ui/IScreens.h"
#include "welcome/WelcomeBackStates.h"
#include "world/EcsRunner.h"

namespace offers {

// Brings the present of the day when it couldn't be offered at once to who has come back: he celebrates what
// he has earned first, or has opened something. Who comes to a new town looks around and plays before.
class DailyBonusReminder final : public IInitialise, public states::IFarmGuest {
public:
    DailyBonusReminder(Lifetime& scopeLife, const tutorial::ITutorial& tutorial,
                       const notices::RewardNoticeController& notices, const world::FrameStep& step,
                       Later<ui::IScreens> screens, Later<states::PauseOverlayGameStateMachine> machine,
                       Maybe<IDailyBonus> bonus)
        : life(scopeLife),
          _tutorial(tutorial),
          _notices(notices),
          _step(step),
          _screens(screens),
          _machine(machine),
          _bonus(bonus) {}

    Lifetime& life;

    void OnInitialise() override {
        _screens->pauseChanged.Subscribe(life, [this] { LookForReturn(); });
    }

    void FarmUpdated() override {
        if (_tutorial.HasGreeting()) {
            _secondsToWait = playsFirst;
        } else if (_secondsToWait > 0 && (_secondsToWait -= _step.seconds) <= 0) {
            Remind();
        }
    }

private:
    static constexpr float playsFirst = 90;  // seconds, as below
    static constexpr float rest = .3f;       // less than offers and events wait

    // Maybe to another screen, which he leaves first.
    void LookForReturn() {
        if (_machine->IsActive<welcome::WelcomeBackGameState>()) {
            _secondsToWait = rest;
        }
    }

    void Remind() {
        if (!_notices.IsFarmQuiet()) {
            _secondsToWait = rest;
        } else if (_bonus && _bonus->IsReady()) {
            _machine->Enter<DailyBonusGameState>();
        }
    }

    const tutorial::ITutorial& _tutorial;
    const notices::RewardNoticeController& _notices;
    const world::FrameStep& _step;
    Later<ui::IScreens> _screens;
    Later<states::PauseOverlayGameStateMachine> _machine;
    Maybe<IDailyBonus> _bonus;
    float _secondsToWait = rest;
};

}  // namespace offers

template<>
Type Describe<offers::DailyBonusReminder>() {
    return Class<offers::DailyBonusReminder>("Offers.DailyBonusReminder")
        .Is<states::IFarmGuest>()
        .Needs<Lifetime, tutorial::ITutorial, notices::RewardNoticeController, world::FrameStep,
               Later<ui::IScreens>, Later<states::PauseOverlayGameStateMachine>,
               Maybe<offers::IDailyBonus>>();
}
