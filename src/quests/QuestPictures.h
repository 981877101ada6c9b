#pragma once

#include <string>

class IRandom;

namespace definitions {
struct Quest;
}

namespace economy {
class LevelsService;
}

namespace scene {
class BuildingResourceController;
}

namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell

namespace world {
class GameWorld;
}

namespace quests {

// The pictures and the event points on the card of a quest.
class QuestPictures {
public:
    QuestPictures(shell::IAssetProvider& assets, world::GameWorld& game,
                  const shell::DefinitionsHolder& definitions, const economy::LevelsService& levels,
                  const scene::BuildingResourceController& resources, IRandom& random)
        : _assets(assets),
          _game(game),
          _definitions(definitions),
          _levels(levels),
          _resources(resources),
          _random(random) {}

    // Empty when there is none.
    std::string IconOf(const definitions::Quest& quest) const;
    std::string RewardOf(const definitions::Quest& quest) const;
    std::string EventScoreOf(const definitions::Quest& quest) const;

private:
    std::string Load(const std::string& sprite) const;
    std::string SpriteOf(const definitions::Quest& quest) const;
    std::string RewardSpriteOf(const definitions::Quest& quest) const;

    shell::IAssetProvider& _assets;
    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const economy::LevelsService& _levels;
    const scene::BuildingResourceController& _resources;
    IRandom& _random;
};

}  // namespace quests
