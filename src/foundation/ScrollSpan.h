#pragma once

#include "foundation/Range.h"

namespace foundation {

// One direction of a view that shows a part of something longer. Everything is counted in the same units from
// the beginning of the content; an element is given by its middle and its size. The Position... functions
// return where to scroll to:
//
//     scroll.ScrollTo({0, span.PositionOfVisibility(place, height)});
//
// Nothing uses it yet.
struct ScrollSpan {
    float viewport = 0;
    float content = 0;
    float scrolled = 0;

    float PositionOfCenter(float element) const;
    float PositionOfVisibility(float element, float size) const;  // the nearest with all of it in sight

    // With some room before the element or, at the end of the content, after it.
    struct Side {
        float scrolled;
        bool left;
    };
    Side PositionToLeftOrRight(float element, float size, float room) const;

    float PositionOfRow(int totalCount, int countInRow, int itemIndex) const;

    bool IsVisibleFromTheRight(float element, float size) const;
    bool IsFullyVisible(float element, float size) const;
    RangeF CalculateVisibleRange(float element, float size) const;  // positions with some of it in sight

private:
    float Inside(float position) const;
};

}  // namespace foundation
