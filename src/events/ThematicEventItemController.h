#pragma once

#include "engine/core/Needs.h"
#include "states/IFarmGuest.h"

struct DateTime;
class Localisation;

namespace definitions {
struct ThematicEventModel;
}
namespace foundation {
class TimeCheatPrevention;
}
namespace shell {
class DefinitionsHolder;
class IAssetProvider;
class LoaderController;
}  // namespace shell
namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
struct CurrentThematicEvent;
}  // namespace world

namespace events {

class ThematicEventItemView;

enum class ThematicButtonEventState { None, StartsIn, Processing, EndsIn, Collect, Exit };

// Keeps the event's button on the main screen at what there is to do.
class ThematicEventItemController final : public states::IFarmGuest {
public:
    ThematicEventItemController(Lifetime& life, Maybe<ThematicEventItemView> view,
                                const world::GameWorld& game,
                                const foundation::TimeCheatPrevention& trustedClock,
                                const shell::DefinitionsHolder& definitions, const Localisation& texts,
                                shell::IAssetProvider& assets, Later<states::GameStateMachine> screens,
                                shell::LoaderController& loader);

    void FarmEntered() override { UpdateEventButtonState(); }
    void FarmUpdated() override { UpdateEventButtonState(); }

    // The event's own picture covers the way into its town. Call it before the level is left.
    void SetThematicEventBackgroundLoader() const;

private:
    void UpdateEventButtonState();
    void Show(const world::CurrentThematicEvent& event);
    void OnSimpleEventBtnClick() const;
    const definitions::ThematicEventModel* Model() const;

    Maybe<ThematicEventItemView> _view;
    const world::GameWorld& _game;
    const foundation::TimeCheatPrevention& _trustedClock;
    const shell::DefinitionsHolder& _definitions;
    const Localisation& _texts;
    shell::IAssetProvider& _assets;
    Later<states::GameStateMachine> _screens;
    shell::LoaderController& _loader;
    ThematicButtonEventState _currentType{};
};

}  // namespace events
