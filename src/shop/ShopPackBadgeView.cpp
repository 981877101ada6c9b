#include "shop/ShopPackBadgeView.h"

#include "engine/stage/Label.h"

namespace shop {

void ShopPackBadgeView::Visit(Fields& f) {
    f("txtPercentOff", _txtPercentOff)("hasPercentOff", _hasPercentOff);
}

void ShopPackBadgeView::SetPercentOff(std::string_view text) { _txtPercentOff->SetText(text); }

}  // namespace shop

template<>
Type Describe<shop::ShopPackBadgeView>() {
    return Class<shop::ShopPackBadgeView>("Shop.ShopPackBadgeView");
}
