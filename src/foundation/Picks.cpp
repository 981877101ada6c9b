#include "foundation/Picks.h"

namespace foundation {

int WeightedIndex(std::span<const float> weights, IRandom& random) {
    Expect(!weights.empty(), "There is nothing to choose from.");
    double total = 0;
    for (const float weight : weights) {
        total += std::max(weight, 0.f);
    }
    if (total <= 0) {
        return random.Int(0, static_cast<int>(weights.size()) - 1);
    }
    double drawn = random.Next() * total;
    int chosen = 0;
    for (int i = 0; i < static_cast<int>(weights.size()); ++i) {
        const double weight = std::max(weights[static_cast<std::size_t>(i)], 0.f);
        if (weight > 0) {
            chosen = i;
            if (drawn < weight) {
                break;
            }
        }
        drawn -= weight;
    }
    return chosen;
}

}  // namespace foundation
