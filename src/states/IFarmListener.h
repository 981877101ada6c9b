#pragma once

namespace states {

// A feature that has something to do while the player is on the farm itself, such as offers or the button of
// an event. Every class that says `Is<IFarmListener>` in its description is called.
class IFarmListener {
public:
    virtual ~IFarmListener() = default;
    virtual void FarmEntered() {}
    virtual void FarmUpdated() {}  // once a frame
    virtual void FarmLeft() {}
};

}  // namespace states
