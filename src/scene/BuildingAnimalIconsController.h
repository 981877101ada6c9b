#pragma once

#include <string>

namespace definitions {
enum class BuildingResourceType;
}
namespace world {
class GameWorld;
}

namespace scene {

// The picture on the card of the animal that makes the given goods.
class BuildingAnimalIconsController {
public:
    explicit BuildingAnimalIconsController(world::GameWorld& game) : _game(game) {}

    std::string GetIconName(definitions::BuildingResourceType goods) const;  // empty without such a card

private:
    world::GameWorld& _game;
};

}  // namespace scene
