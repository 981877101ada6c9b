#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/Ref.h"

#include <cstdint>
#include <vector>

class Object;
class Stage;
struct Cameras;
struct Scene;

// One object as it lies on the screen.
struct Seen {
    Object* object;
    Matrix toScreen;
    Rect clip;  // of the scroll views around it, on the screen
    float alpha;
    bool grey;
    std::uint64_t order;  // the greatest lies in front
};

// Everything that is visible in a frame, the hindmost first. Drawing goes through the list from its
// beginning, touch from its end, so that a finger always meets what the eye sees.
class Sight {
public:
    void Look(const Stage& stage, const Cameras& cameras);

    // Only this object with what is in it, as if it were active.
    void LookAt(Object& hidden, const Matrix& toScreen);

    const std::vector<Seen>& All() const { return _seen; }
    std::size_t UiBegins() const { return _uiBegins; }  // all before it belongs to the world

private:
    struct Inherited {
        Matrix toScreen;
        Rect clip;
        float alpha;
        bool grey;
        int layer;
        int order;
        std::uint64_t ground;
    };

    void Collect(Object& object, const Inherited& from, bool sorted);

    std::vector<Scene*> _scenes;  // in the order of drawing
    std::vector<Seen> _seen;
    std::size_t _uiBegins = 0;
};
