#pragma once

namespace world {

// Opens and closes the saving of what happens in a level.
class ISaveGate {
public:
    // The tutorial switches saving off while a new player would lose more by coming back than by beginning
    // anew.
    virtual bool AutoEcsSerialization() const = 0;
    virtual void AllowWriting(bool allowed) = 0;  // of everything in a level

protected:
    ~ISaveGate() = default;
};

}  // namespace world
