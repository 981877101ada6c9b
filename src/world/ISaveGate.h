#pragma once

namespace world {

// Switches the saving of what happens in a level on and off.
class ISaveGate {
public:
    // The tutorial switches saving off while a new player would lose more by resuming than by starting over.
    virtual bool AutoEcsSerialization() const = 0;
    virtual void AllowWriting(bool allowed) = 0;  // of everything in a level

protected:
    ~ISaveGate() = default;
};

}  // namespace world
