#pragma once

namespace world {

// What the world wants of those who save it.
class ISaving {
public:
    // The tutorial switches saving off while a new player would lose more by coming back than by beginning
    // anew.
    virtual bool AutoEcsSerialization() const = 0;
    virtual void AllowWriting(bool allowed) = 0;  // of everything in a level

protected:
    ~ISaving() = default;
};

}  // namespace world
