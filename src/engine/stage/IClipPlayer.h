#pragma once

#include <string_view>

// A component that moves its object by clips. Others start them by name, and so can a clip.
class IClipPlayer {
public:
    virtual ~IClipPlayer() = default;
    virtual void PlayClip(std::string_view name) = 0;
    virtual bool HasClip(std::string_view name) const = 0;
};
