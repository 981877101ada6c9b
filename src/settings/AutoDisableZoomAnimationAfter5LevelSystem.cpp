#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace settings {

// The camera's flights to new animals are for new players. They are switched off once; what the player
// chooses later stands.
class AutoDisableZoomAnimationAfter5LevelSystem final : public System {
public:
    static constexpr int levelIdOnDisabled = 5;  // the last town with these flights

    AutoDisableZoomAnimationAfter5LevelSystem(world::GameWorld& game, const economy::LevelsService& levels)
        : _game(game), _levels(levels) {}

    void Initialise() override {
        const bool isEarly =
            _levels.LevelType() == definitions::LevelType::Campaign && _levels.LevelId() <= levelIdOnDisabled;
        if (!isEarly && !_game.Has<world::AutoChangedNewAnimalAnimation>()) {
            _game.Set<world::NewAnimalAnimationAvailableShow>(false);
            _game.Set<world::AutoChangedNewAnimalAnimation>(true);
        }
    }

private:
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
};

}  // namespace settings

template<>
Type Describe<settings::AutoDisableZoomAnimationAfter5LevelSystem>() {
    return Class<settings::AutoDisableZoomAnimationAfter5LevelSystem>(
               "Settings.AutoDisableZoomAnimationAfter5LevelSystem")
        .Needs<world::GameWorld, economy::LevelsService>();
}
