#pragma once

#include "engine/core/Promise.h"

namespace offers {

// What the states of a level need from the daily bonus.
class IDailyBonus {
public:
    virtual ~IDailyBonus() = default;

    virtual bool IsReady() const = 0;
    virtual Promise<> Offer() = 0;  // done when the window has gone, at once when there is nothing to take
    virtual void Hide() = 0;
};

}  // namespace offers
