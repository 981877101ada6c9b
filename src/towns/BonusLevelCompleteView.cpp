#include "towns/BonusLevelCompleteView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"
#include "towns/BonusLevelSignsView.h"

namespace towns {

void BonusLevelCompleteView::Visit(Fields& f) {
    f("closeableView", _closeableView)("titleView", _titleView)("signs", _signs);
    f("character", _character)("claimButton", _claimButton)("rewardsContainer", _rewardsContainer);
}

void BonusLevelCompleteView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _claimButton->clicked.Subscribe(life, [this] { claimClicked.Raise(); });
}

void BonusLevelCompleteView::SetTitleTerm(std::string_view term) { _titleView->SetTerm(term); }
void BonusLevelCompleteView::SetBannerImage(std::string_view picture) { _character->SetPicture(picture); }

void BonusLevelCompleteView::SetClaimable(bool isClaimable) {
    _claimButton->SetInteractable(isClaimable);
    _closeableView->SetCloseEnabled(isClaimable);
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelCompleteView>() {
    return Class<towns::BonusLevelCompleteView>("Towns.BonusLevelCompleteView");
}
