#include "foundation/ScrollSpan.h"

#include <algorithm>

namespace foundation {

float ScrollSpan::Inside(float position) const {
    return std::clamp(position, 0.f, std::max(content - viewport, 0.f));
}

float ScrollSpan::PositionOfCenter(float element) const { return Inside(element - viewport / 2); }

float ScrollSpan::PositionOfVisibility(float element, float size) const {
    const float first = element - size / 2;
    const float last = element + size / 2;
    if (first < scrolled) {
        return Inside(first);
    }
    return last > scrolled + viewport ? Inside(last - viewport) : scrolled;
}

ScrollSpan::Side ScrollSpan::PositionToLeftOrRight(float element, float size, float room) const {
    const float wanted = element - size / 2 - room;
    if (wanted < content - viewport) {
        return {Inside(wanted), true};
    }
    return {Inside(element + size / 2 + room - viewport), false};
}

float ScrollSpan::PositionOfRow(int totalCount, int countInRow, int itemIndex) const {
    const int rows = std::max(totalCount / std::max(countInRow, 1), 1);
    return Inside((content - viewport) * (itemIndex / std::max(countInRow, 1)) / rows);
}

bool ScrollSpan::IsVisibleFromTheRight(float element, float size) const {
    return element + size / 2 <= scrolled + viewport;
}

bool ScrollSpan::IsFullyVisible(float element, float size) const {
    return element - size / 2 >= scrolled && IsVisibleFromTheRight(element, size);
}

RangeF ScrollSpan::CalculateVisibleRange(float element, float size) const {
    return {element - size / 2 - viewport, element + size / 2};
}

}  // namespace foundation
