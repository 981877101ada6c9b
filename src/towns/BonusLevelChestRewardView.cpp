#include "towns/BonusLevelChestRewardView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

namespace towns {

void BonusLevelChestRewardView::Visit(Fields& f) {
    f("chest", _chest)("chestName", _chestName)("infoButton", _infoButton);
}

void BonusLevelChestRewardView::Created() {
    _infoButton->clicked.Subscribe(life, [this] { _info(); });
}

void BonusLevelChestRewardView::SetIcon(std::string_view picture) { _chest->SetPicture(picture); }
void BonusLevelChestRewardView::SetTitle(std::string_view term, std::string_view amount) {
    if (term.empty()) {
        _chestName->SetText(amount);
    } else {
        _chestName->SetTerm(term);
    }
}

void BonusLevelChestRewardView::SetInfo(Callback<void()> info) {
    _info = std::move(info);
    _infoButton->Owner().SetActive(bool(_info));
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelChestRewardView>() {
    return Class<towns::BonusLevelChestRewardView>("Towns.BonusLevelChestRewardView");
}
