#pragma once

#include "shop/ShopBaseItemView.h"

#include <string>
#include <vector>

namespace shop {

// A line that leads to a window with more about a pack. So it can be tapped whatever the pack costs.
class ShopPackItemView : public ShopBaseItemView {
public:
    void Visit(Fields& f);

    void SetPrice(std::string_view price) override;
    void SetEnough(bool) override {}
    void SetPreset(definitions::OfferPackPresetEnum preset) override;
    void SetDiscountBadge(std::string_view percentOff);  // no badge when it is empty

private:
    Ref<Label> _discountText;
    Ref<Label> _offText;
    OptionalRef<Graphic> _stage;
    std::vector<std::string> _offerBackgroundPresets;  // pictures, indexed by preset
};

// The same for something that lasts for ever.
class ShopOfferPopupView final : public ShopPackItemView {
public:
    void Visit(Fields& f);

    void SetTag(std::string_view term);  // or a plain text, such as "x2"
    void SetTagState(bool isVisible);

private:
    Ref<Label> _tagLcl;
};

}  // namespace shop
