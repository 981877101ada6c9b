#include "shop/OfferLayoutPreset.h"

#include "engine/core/Log.h"

#include <fmt/format.h>

namespace shop {

void OfferLayoutPreset::Visit(Fields& f) { f("cardPoints", _cardPoints); }

const OfferLayoutPreset* OfferLayoutPreset::Choose(const std::vector<Ref<OfferLayoutPreset>>& presets,
                                                   std::size_t cards) {
    for (std::size_t i = 0; i < presets.size(); ++i) {
        presets[i]->Owner().SetActive(i + 1 == cards);
    }
    if (cards == 0 || cards > presets.size()) {
        LogError(fmt::format("Trying to select a preset for {}. Only supporting up to {} cards!", cards,
                             presets.size()));
        return nullptr;
    }
    return presets[cards - 1].Get();
}

}  // namespace shop

template<>
Type Describe<shop::OfferLayoutPreset>() {
    return Class<shop::OfferLayoutPreset>("Shop.OfferLayoutPreset");
}
