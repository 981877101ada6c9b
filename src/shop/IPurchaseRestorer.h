#pragma once

#include "engine/core/Promise.h"

namespace shop {

// Brings back what was paid for on another device, or before the game was reinstalled.
class IPurchaseRestorer {
public:
    // Tells the player what came back, or that nothing did. Done when they have seen it.
    virtual Promise<> Restore() = 0;

protected:
    ~IPurchaseRestorer() = default;
};

}  // namespace shop
