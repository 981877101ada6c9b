#pragma once

#include <string>

namespace foundation {

// How the copies of one template are kept. Nothing uses it yet.
struct PoolSettings {
    int preloadCount = 0;  // made before the first is needed
    bool pooling = true;   // else each is destroyed after its use
    std::string tag;
};

}  // namespace foundation
