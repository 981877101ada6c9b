#pragma once

#include <memory>
#include <vector>

class TypeList;

namespace world {
class GameWorld;
}

namespace persistence {

// What a game event does to buildings, as it is saved with the time that is left.
class BuildingEventData {
public:
    virtual ~BuildingEventData() = default;
    virtual void Load(world::GameWorld& game) = 0;
};

std::vector<std::shared_ptr<BuildingEventData>> SaveBuildingEvents(world::GameWorld& game);

TypeList BuildingEventTypes();

}  // namespace persistence
