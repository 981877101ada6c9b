#pragma once

#include "engine/core/Needs.h"
#include "states/IFarmListener.h"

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
struct CurrentThematicEvent;
}

namespace events {

class CurrentEvent;
class ThematicEventItemView;

enum class ThematicButtonEventState { None, StartsIn, Processing, EndsIn, Collect, Exit };

// Keeps the event's button on the main screen up to date.
class ThematicEventItemController final : public states::IFarmListener {
public:
    ThematicEventItemController(Lifetime& life, Maybe<ThematicEventItemView> view, const CurrentEvent& event,
                                const foundation::TimeCheatPrevention& trustedClock,
                                const Localisation& texts, shell::IAssetProvider& assets,
                                Later<states::GameStateMachine> screens);

    void FarmEntered() override { UpdateEventButtonState(); }
    void FarmUpdated() override { UpdateEventButtonState(); }

private:
    void UpdateEventButtonState();
    void Show(const world::CurrentThematicEvent& event);
    void OnSimpleEventBtnClick() const;

    Maybe<ThematicEventItemView> _view;
    const CurrentEvent& _event;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Localisation& _texts;
    shell::IAssetProvider& _assets;
    Later<states::GameStateMachine> _screens;
    ThematicButtonEventState _currentType{};
};

}  // namespace events
