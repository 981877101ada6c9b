#include "shop/DynamicShopPackItemView.h"

#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "ui/CallOnTap.h"

namespace shop {

void DynamicShopPackItemView::Visit(Fields& f) {
    f("txtAmount", _txtAmount)("imgIcon", _imgIcon)("button", _button);
}

void DynamicShopPackItemView::Created() {
    if (_button) {
        ui::CallOnTap(*_button, life, onClick);
    }
}

void DynamicShopPackItemView::SetImage(std::string_view picture) {
    _imgIcon->Owner().SetActive(!picture.empty());
    _imgIcon->SetPicture(picture);
}

void DynamicShopPackItemView::SetCount(std::string_view count) { _txtAmount->SetText(count); }

}  // namespace shop

template<>
Type Describe<shop::DynamicShopPackItemView>() {
    return Class<shop::DynamicShopPackItemView>("Shop.DynamicShopPackItemView");
}
