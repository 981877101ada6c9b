#pragma once

#include "engine/entity/Entity.h"

class Object;

namespace definitions {
struct ManagersCardReward;
}

namespace managers {

// Cards as the list of managers shows them, for notices: filled and with nothing to tap.
class IManagerCards {
public:
    // Null when there is none. SpawnCards also shows how many cards there are.
    virtual Object* SpawnManager(Entity manager, Object& parent) = 0;
    virtual Object* SpawnCards(const definitions::ManagersCardReward& cards, Object& parent) = 0;

protected:
    ~IManagerCards() = default;
};

}  // namespace managers
