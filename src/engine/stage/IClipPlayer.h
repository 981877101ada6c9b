#pragma once

#include <string_view>

class Object;

// A component that moves its object by clips. Others start them by name, and so can a clip.
class IClipPlayer {
public:
    virtual ~IClipPlayer() = default;
    virtual void PlayClip(std::string_view name) = 0;
    virtual bool HasClip(std::string_view name) const = 0;
};

// For views that may move or not. Null when the object has no such clip.
IClipPlayer* FindPlayer(const Object& object, std::string_view clip);
