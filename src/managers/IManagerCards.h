#pragma once

#include "engine/entity/Entity.h"

class Object;

namespace managers {

// Cards as the list of managers shows them, for notices: filled and with nothing to tap.
class IManagerCards {
public:
    virtual Object* SpawnManager(Entity manager, Object& parent) = 0;  // null when there is none

protected:
    ~IManagerCards() = default;
};

}  // namespace managers
