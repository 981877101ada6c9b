#pragma once

#include "engine/core/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Mistakes;

// How one property of some objects changes during a clip. Position and rotation are added to the object's
// own, scale and opacity multiply its own, so that one walk fits every cow and nothing needs to be put back.
struct ClipTrack {
    enum class Property { X, Y, Rotation, Scale, Alpha, Active, Picture, Play };

    struct Key {
        float time;
        Vec2 value;
        Vec2 slope;        // of the curve that runs smoothly through its keys and never beyond them
        std::string word;  // for properties that aren't numbers
    };

    std::vector<std::string> targets;  // "self" is the whole figure; names that a figure lacks are skipped
    Property property = Property::X;
    bool linear = false;
    std::vector<Key> keys;

    bool HasWords() const { return property >= Property::Active; }
    Vec2 At(float time) const;
    const Key& KeyAt(float time) const;  // the last one that was reached
};

struct Clip {
    struct Event {
        float time;
        std::string name;
    };

    std::string name;
    float duration = 0;
    bool loop = false;
    std::vector<ClipTrack> tracks;
    std::vector<Event> events;  // sorted by time
};

// Leads from one clip to another: as soon as all its conditions hold, or, without any, when the clip has
// ended.
struct ClipTransition {
    struct Condition {
        std::string parameter;
        bool wanted = true;
        std::optional<float> value;  // only this one, as in `legs=2`; without it, any but 0
    };

    std::string from;  // "any" stands for all
    std::string to;
    std::vector<Condition> conditions;
    float fade = 0;
};

struct ClipSkin {
    std::string name;
    std::vector<std::pair<std::string, std::string>> pictures;  // object and picture
};

// An .anim file: the clips of a figure, when each of them plays, and its skins.
struct ClipFile {
    std::string name;
    std::vector<Clip> clips;
    std::vector<ClipTransition> transitions;
    std::string initial;  // the state it begins in, and comes back to from a clip that leads nowhere
    std::vector<ClipSkin> skins;

    const Clip* Find(std::string_view clip) const;
};

ClipFile ParseClips(std::string_view name, std::string_view text, Mistakes& mistakes);
