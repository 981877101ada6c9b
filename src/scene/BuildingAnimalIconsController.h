#pragma once

#include <string>

namespace definitions {
enum class BuildingResourceType;
}
namespace world {
class GameWorld;
}

namespace scene {

// The picture of the animal that makes some goods, as its card shows it.
class BuildingAnimalIconsController {
public:
    explicit BuildingAnimalIconsController(world::GameWorld& game) : _game(game) {}

    std::string GetIconName(definitions::BuildingResourceType goods) const;  // empty when it has no card

private:
    world::GameWorld& _game;
};

}  // namespace scene
