#include "shop/ShopTimeRewindItemView.h"

#include "definitions/Shop.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"

namespace shop {

void ShopTimeRewindItemView::Visit(Fields& f) {
    ShopBaseItemView::Visit(f);
    f("countSoftReward", _countSoftReward)("disableSubstrate", _disableSubstrate)("background", _background);
}

void ShopTimeRewindItemView::SetSoftReward(std::string_view coins) { _countSoftReward->SetText(coins); }

void ShopTimeRewindItemView::SetRarity(definitions::RarityEnum rarity) {
    _background->color = definitions::GetRarityColor(rarity);
}

void ShopTimeRewindItemView::SetEnabledButton(bool isEnabled) {
    ShopBaseItemView::SetEnabledButton(isEnabled);
    _disableSubstrate->SetActive(isEnabled);
}

}  // namespace shop

template<>
Type Describe<shop::ShopTimeRewindItemView>() {
    return Class<shop::ShopTimeRewindItemView>("Shop.ShopTimeRewindItemView");
}
