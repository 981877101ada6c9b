#include "shop/OfferLayoutPreset.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace shop {

void OfferLayoutPreset::Visit(Fields& f) { f("cardPoints", _cardPoints); }

const OfferLayoutPreset* OfferLayoutPreset::Choose(const std::vector<Ref<OfferLayoutPreset>>& presets,
                                                   std::size_t cards) {
    for (std::size_t i = 0; i < presets.size(); ++i) {
        presets[i]->Owner().SetActive(i + 1 == cards);
    }
    if (cards == 0 || cards > presets.size()) {
        LogError(Fill("Trying to select a preset for {0}. Only supporting up to {1} cards!",
                      {std::to_string(cards), std::to_string(presets.size())}));
        return nullptr;
    }
    return presets[cards - 1].Get();
}

}  // namespace shop

template<>
Type Describe<shop::OfferLayoutPreset>() {
    return Class<shop::OfferLayoutPreset>("Shop.OfferLayoutPreset");
}
