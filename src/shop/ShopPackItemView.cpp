#include "shop/ShopPackItemView.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "ui/TermOrText.h"

namespace shop {

void ShopPackItemView::Visit(Fields& f) {
    ShopBaseItemView::Visit(f);
    f("discountText", _discountText)("offText", _offText)("stage", _stage);
    f("offerBackgroundPresets", _offerBackgroundPresets);
}

void ShopPackItemView::SetPrice(std::string_view price) { _offText->SetText(price); }

void ShopPackItemView::SetPreset(definitions::OfferPackPresetEnum preset) {
    if (const auto index = static_cast<std::size_t>(preset); index < _offerBackgroundPresets.size()) {
        _stage->SetPicture(_offerBackgroundPresets[index]);
    }
}

void ShopPackItemView::SetDiscountBadge(std::string_view percentOff) {
    SetBadge(!percentOff.empty());
    _discountText->SetText(Owner().OnStage().looks->texts.Translate("Shop/Pack/Discount", {percentOff}));
}

void ShopOfferPopupView::Visit(Fields& f) {
    ShopPackItemView::Visit(f);
    f("tagLcl", _tagLcl);
}

void ShopOfferPopupView::SetTag(std::string_view term) { ui::SetTermOrText(*_tagLcl, term); }

void ShopOfferPopupView::SetTagState(bool isVisible) { _tagLcl->Owner().SetActive(isVisible); }

}  // namespace shop

template<>
Type Describe<shop::ShopPackItemView>() {
    return Class<shop::ShopPackItemView>("Shop.ShopPackItemView");
}
template<>
Type Describe<shop::ShopOfferPopupView>() {
    return Class<shop::ShopOfferPopupView>("Shop.ShopOfferPopupView");
}
