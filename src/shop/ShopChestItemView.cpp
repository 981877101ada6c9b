#include "shop/ShopChestItemView.h"

#include "engine/stage/Button.h"
#include "ui/CallOnTap.h"

namespace shop {

void ShopChestItemView::Visit(Fields& f) {
    ShopBaseItemView::Visit(f);
    f("infoButton", _infoButton);
}

void ShopChestItemView::Created() {
    ShopBaseItemView::Created();
    ui::CallOnTap(*_infoButton, life, onClickInfo);
}

void ShopChestItemView::SetInfoButtonEnabled(bool isEnabled) { _infoButton->SetInteractable(isEnabled); }

}  // namespace shop

template<>
Type Describe<shop::ShopChestItemView>() {
    return Class<shop::ShopChestItemView>("Shop.ShopChestItemView");
}
template<>
Type Describe<shop::OfferChestItemView>() {
    return Class<shop::OfferChestItemView>("Shop.OfferChestItemView");
}
