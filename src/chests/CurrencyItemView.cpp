#include "chests/CurrencyItemView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace chests {

void CurrencyItemView::Visit(Fields& f) {
    f("cardButton", _cardButton)("nameText", _nameText)("cardIcon", _cardIcon)("amountText", _amountText);
}

void CurrencyItemView::Created() {
    _cardButton->clicked.Subscribe(life, [this] { activateClicked.Raise(); });
}

void CurrencyItemView::SetName(std::string_view text) { _nameText->SetText(text); }
void CurrencyItemView::SetCurrencyIcon(std::string_view picture) { _cardIcon->SetPicture(picture); }
void CurrencyItemView::SetAmount(std::string_view text) { _amountText->SetText("x" + std::string(text)); }

}  // namespace chests

template<>
Type Describe<chests::CurrencyItemView>() {
    return Class<chests::CurrencyItemView>("Chests.CurrencyItemView");
}
