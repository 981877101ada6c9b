#include "offers/DailyBonusItemView.h"

#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "ui/UIMaterialReplace.h"

namespace offers {

void DailyBonusItemView::Visit(Fields& f) {
    f("dayText", _dayText)("todayText", _todayText)("currentDayGlow", _currentDayGlow);
    f("completedCheckMark", _completedCheckMark)("itemIcon", _itemIcon)("itemValueText", _itemValueText);
    f("materialReplace", _materialReplace)("lockedCheckMark", _lockedCheckMark)("animator", _animator);
    f("todayButton", _todayButton);
}

void DailyBonusItemView::Created() {
    _todayButton->clicked.Subscribe(life, [this] { clicked.Raise(); });
}

void DailyBonusItemView::SetDay(int number) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _dayText->SetText(texts.Translate("Window/DailyBonus/Day", {std::to_string(number)}));
}
void DailyBonusItemView::SetText(std::string_view text) { _itemValueText->SetText(text); }
void DailyBonusItemView::SetTerm(std::string_view term) { _itemValueText->SetTerm(term); }
void DailyBonusItemView::SetIcon(std::string_view picture) { _itemIcon->SetPicture(picture); }

void DailyBonusItemView::SetState(State state) {
    const bool isToday = state == State::Today;
    const bool isCollected = state == State::Collected;
    _todayButton->Owner().SetActive(isToday);
    _currentDayGlow->SetActive(isToday);
    _todayText->Owner().SetActive(isToday);
    _dayText->Owner().SetActive(!isToday);
    _itemValueText->Owner().SetActive(!isCollected);
    _completedCheckMark->SetActive(isCollected);
    isCollected ? _materialReplace->SetReplaced() : _materialReplace->SetNormal();
    if (_lockedCheckMark) {
        _lockedCheckMark->SetActive(state == State::Locked);
    }
    _animator->PlayClip(isToday ? "today" : "rest");
}

void DailyBonusItemView::PlayClaim() { _animator->PlayClip("claim"); }

}  // namespace offers

template<>
Type Describe<offers::DailyBonusItemView>() {
    return Class<offers::DailyBonusItemView>("Offers.DailyBonusItemView");
}
