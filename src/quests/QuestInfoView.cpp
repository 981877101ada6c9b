#include "quests/QuestInfoView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "quests/Quest.h"
#include "shell/CloseableView.h"
#include "shell/FillProgress.h"
#include "shell/TitleView.h"

namespace quests {

namespace {

constexpr float roomForButton = 92;    // the window is lower without its button
constexpr float roomForRewards = 158;  // and without rewards

bool SetReward(Object& panel, Label& count, std::string_view text) {
    const bool isThere = !text.empty() && text != "0";
    panel.SetActive(isThere);
    count.SetText(text);
    return isThere;
}

}  // namespace

void QuestInfoView::Visit(Fields& f) {
    f("titleView", _titleView)("closeableView", _closeableView);
    f("progress", _progress)("progressText", _progressText)("requirements", _requirements);
    f("collectButton", _collectButton);
    f("pieReward", _pieReward)("pieCount", _pieCount);
    f("cardsReward", _cardsReward)("cardsCount", _cardsCount);
    f("collectionReward", _collectionReward)("collectionCount", _collectionCount);
    f("enableOnFilled", _enableOnFilled)("disableOnFilled", _disableOnFilled);
}

void QuestInfoView::Created() {
    _height = Owner().place.size.y;
    _closeableView->closeClicked.Subscribe(life, [this] { clickClose.Raise(); });
    _collectButton->clicked.Subscribe(life, [this] { clickCollect.Raise(); });
    UpdateFilledState(false);
}

void QuestInfoView::SetLocalization(std::string_view title, std::string_view description) {
    _titleView->SetText(title);
    _requirements->SetText(description);
}

void QuestInfoView::SetProgress(const QuestProgress& progress, float seconds) {
    const bool isFilled = progress.fill >= 1;
    Tween filling = shell::FillProgress(*_progress, progress.fill, shell::AnimDirection::Forward, seconds);
    if (isFilled && filling.Running()) {
        filling.OnEnd([this] { UpdateFilledState(true); });
    } else {
        UpdateFilledState(isFilled);
    }
    _progressText->SetText((isFilled ? progress.target : progress.current) + "/" + progress.target);
}

void QuestInfoView::SetComplete(bool isComplete) {
    _collectButton->Owner().SetActive(isComplete);
    Resize();
}

void QuestInfoView::SetRewardValues(std::string_view pies, std::string_view cards,
                                    std::string_view collectionItems) {
    const bool hasPies = SetReward(*_pieReward, *_pieCount, pies);
    const bool hasCards = SetReward(*_cardsReward, *_cardsCount, cards);
    const bool hasItems = SetReward(*_collectionReward, *_collectionCount, collectionItems);
    _hasRewards = hasPies || hasCards || hasItems;
    Resize();
}

void QuestInfoView::Resize() {
    Owner().place.size.y = _height - (_collectButton->Owner().ActiveSelf() ? 0 : roomForButton) -
                           (_hasRewards ? 0 : roomForRewards);
}

void QuestInfoView::UpdateFilledState(bool isFilled) {
    SetActive(_enableOnFilled, isFilled);
    SetActive(_disableOnFilled, !isFilled);
}

}  // namespace quests

template<>
Type Describe<quests::QuestInfoView>() {
    return Class<quests::QuestInfoView>("Quests.QuestInfoView");
}
