#pragma once

#include "engine/stage/ViewFiller.h"

#include <cstddef>
#include <vector>

namespace shop {

// Where the cards of a pack stand, for one particular number of cards.
class OfferLayoutPreset final : public Component {
public:
    void Visit(Fields& f);

    const std::vector<Ref<Object>>& CardPoints() const { return _cardPoints; }

    // Shows the first preset for one card, the second for two, and so on. Null, and logged, when there is
    // none for that many.
    static const OfferLayoutPreset* Choose(const std::vector<Ref<OfferLayoutPreset>>& presets,
                                           std::size_t cards);

private:
    std::vector<Ref<Object>> _cardPoints;
};

}  // namespace shop
