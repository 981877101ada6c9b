#pragma once

// A scope calls these functions on the objects it has made, in the order of its table. A class that derives
// from one of these interfaces is made when its scope starts, even if nobody asks for it.
class IInitialise {
public:
    virtual ~IInitialise() = default;
    virtual void OnInitialise() = 0;  // all that the scope makes at its start exists by now
};

class ITick {
public:
    virtual ~ITick() = default;
    virtual void OnTick(float seconds) = 0;
};

class ILateTick {
public:
    virtual ~ILateTick() = default;
    virtual void OnLateTick(float seconds) = 0;
};

class IDispose {
public:
    virtual ~IDispose() = default;

    // The youngest object comes first. The lifetime has ended, so no flows can start, but the other objects
    // are still there. Called even if the start failed before OnInitialise.
    virtual void OnDispose() = 0;
};
