#pragma once

#include "engine/entity/Entity.h"

namespace managers {

// What the valley needs from the window with a building's managers.
class IManagersScreen {
public:
    virtual void ShowManagersOf(Entity building) = 0;

protected:
    ~IManagersScreen() = default;
};

}  // namespace managers
