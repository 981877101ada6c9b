#pragma once

// What a scope calls on the objects it has made, in the order of its table. A class that derives from one of
// these is made when its scope starts, even if nobody asks for it.
class IInitialise {
public:
    virtual ~IInitialise() = default;
    virtual void OnInitialise() = 0;  // everything of the scope that is made at its start exists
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

    // The youngest comes first. The lifetime has ended, so it can start no flows, but the others are still
    // there. It is called even if the start failed before OnInitialise.
    virtual void OnDispose() = 0;
};
