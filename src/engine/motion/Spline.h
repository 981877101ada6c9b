#pragma once

#include "engine/core/Geometry.h"

#include <span>
#include <vector>

// A curve through the plane, made of cubic pieces. All positions on it are parts of its length, so that equal
// steps are equally long on the screen: 0 is its beginning, 1 its end.
class Spline {
public:
    // Four points make the first piece (end, two handles, end), three more make each of the next.
    static Spline Bezier(std::span<const Vec2> points);

    float Length() const { return _marks.empty() ? 0 : _marks.back().distance; }
    Vec2 Point(float part) const;
    Vec2 Tangent(float part) const;  // of length 1, pointing forwards along the curve
    float Move(float part, float distance) const { return Length() > 0 ? part + distance / Length() : 1; }
    float Nearest(Vec2 point) const;

private:
    // Where the curve is after this distance; between two marks it counts as straight.
    struct Mark {
        Vec2 point;
        float distance;
    };

    std::pair<std::size_t, float> Find(float part) const;  // the mark before it, and how far on to the next

    std::vector<Mark> _marks;
};
