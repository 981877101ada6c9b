#pragma once

#include "shop/ShopBaseItemView.h"

namespace definitions {
enum class RarityEnum;
}

namespace shop {

// The income of some hours, for sale. IdleTimeFinanceProcessor says how many coins that is. The background
// has the colour of its rarity.
class ShopTimeRewindItemView final : public ShopBaseItemView {
public:
    void Visit(Fields& f);

    void SetSoftReward(std::string_view coins);
    void SetRarity(definitions::RarityEnum rarity);
    void SetEnabledButton(bool isEnabled) override;

private:
    Ref<Label> _countSoftReward;
    Ref<Object> _disableSubstrate;
    Ref<Graphic> _background;
};

}  // namespace shop
