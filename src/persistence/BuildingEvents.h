#pragma once

#include <memory>
#include <vector>

class TypeList;

namespace world {
class GameWorld;
}

namespace persistence {

// A game event's effect on buildings, saved with the time it has left.
class BuildingEventData {
public:
    virtual ~BuildingEventData() = default;
    virtual void Load(world::GameWorld& game) = 0;
};

std::vector<std::shared_ptr<BuildingEventData>> SaveBuildingEvents(world::GameWorld& game);

TypeList BuildingEventTypes();

}  // namespace persistence
