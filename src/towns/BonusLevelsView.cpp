#include "towns/BonusLevelsView.h"

#include "engine/stage/Button.h"
#include "engine/stage/ScrollView.h"

namespace towns {

void BonusLevelsView::Visit(Fields& f) {
    f("closeButton", _closeButton)("bonusCardsContainer", _bonusCardsContainer)("scrollView", _scrollView);
}

void BonusLevelsView::Created() {
    _closeButton->clicked.Subscribe(life, [this] { closeClicked.Raise(); });
}

void BonusLevelsView::ResetScroll() { _scrollView->ScrollTo({}); }

}  // namespace towns

template<>
Type Describe<towns::BonusLevelsView>() {
    return Class<towns::BonusLevelsView>("Towns.BonusLevelsView");
}
