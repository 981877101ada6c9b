#include "chests/CurrencyItemView.h"

#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace chests {

void CurrencyItemView::Visit(Fields& f) {
    f("nameText", _nameText)("cardIcon", _cardIcon)("amountText", _amountText);
}

void CurrencyItemView::SetName(std::string_view text) { _nameText->SetText(text); }
void CurrencyItemView::SetCurrencyIcon(std::string_view picture) { _cardIcon->SetPicture(picture); }
void CurrencyItemView::SetAmount(std::string_view text) { _amountText->SetText("x" + std::string(text)); }

}  // namespace chests

template<>
Type Describe<chests::CurrencyItemView>() {
    return Class<chests::CurrencyItemView>("Chests.CurrencyItemView");
}
