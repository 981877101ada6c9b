#pragma once

#include <string_view>

class Object;

// A component that moves its object with clips. Other components start them by name, and so can other clips.
class IClipPlayer {
public:
    virtual ~IClipPlayer() = default;
    virtual void PlayClip(std::string_view name) = 0;
    virtual bool HasClip(std::string_view name) const = 0;
};

// For views that may or may not move. Null when the object has no such clip.
IClipPlayer* FindPlayer(const Object& object, std::string_view clip);
