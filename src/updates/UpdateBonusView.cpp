#include "updates/UpdateBonusView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "shop/OfferLayoutPreset.h"

namespace updates {

void UpdateBonusView::Visit(Fields& f) {
    f("closeBtn", _closeBtn)("titleText", _titleText)("descriptionText", _descriptionText);
    f("offerLayoutPresets", _offerLayoutPresets);
}

void UpdateBonusView::Created() {
    _closeBtn->clicked.Subscribe(life, [this] { closeClicked.Raise(); });
}

void UpdateBonusView::SetTitle(std::string_view text) { _titleText->SetText(text); }
void UpdateBonusView::SetDescription(std::string_view text) { _descriptionText->SetText(text); }

const shop::OfferLayoutPreset* UpdateBonusView::GetLayoutPreset(std::size_t cards) const {
    return shop::OfferLayoutPreset::Choose(_offerLayoutPresets, cards);
}

}  // namespace updates

template<>
Type Describe<updates::UpdateBonusView>() {
    return Class<updates::UpdateBonusView>("Updates.UpdateBonusView");
}
