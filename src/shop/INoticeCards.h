#pragma once

#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

class Object;

namespace definitions {
struct IReward;
}

namespace shop {

// Cards as the shop and the list of managers show them, filled and with nothing to tap. Null when there is
// none.
class INoticeCards {
public:
    virtual Object* SpawnReward(const definitions::IReward& reward, Object& parent) = 0;
    virtual Object* SpawnManager(Entity manager, Object& parent) = 0;

protected:
    ~INoticeCards() = default;
};

// Shows on the farm what a new manager means. Each is done when the player is back.
class IManagerScenes {
public:
    virtual bool CanMeetAnimal(Entity manager) const = 0;
    virtual Promise<> MeetAnimal(Entity manager) = 0;
    virtual Promise<> ShowMultiplier(Entity manager, float from, float to) = 0;

protected:
    ~IManagerScenes() = default;
};

}  // namespace shop
