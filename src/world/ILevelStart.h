#pragma once

namespace world {

// An object of a level that has work to do before the player can begin.
class ILevelStart {
public:
    virtual ~ILevelStart() = default;
    virtual void BeforeSystems() {}  // the world holds only what was saved
    virtual void AfterSystems() {}   // the systems have added the rest, such as managers
};

}  // namespace world
