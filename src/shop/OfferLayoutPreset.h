#pragma once

#include "engine/stage/ViewFiller.h"

#include <cstddef>
#include <vector>

namespace shop {

// Where the cards of a pack stand when there are so many of them.
class OfferLayoutPreset final : public Component {
public:
    void Visit(Fields& f);

    const std::vector<Ref<Object>>& CardPoints() const { return _cardPoints; }

    // Shows the first of them for one card, the second for two, and so on. Null, and logged, when there is
    // none for so many.
    static const OfferLayoutPreset* Choose(const std::vector<Ref<OfferLayoutPreset>>& presets,
                                           std::size_t cards);

private:
    std::vector<Ref<Object>> _cardPoints;
};

}  // namespace shop
