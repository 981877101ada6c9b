#include "events/RankSimpleRatingEventView.h"

#include "engine/core/BigInt.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Label.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/ScrollView.h"
#include "events/RankProgress.h"
#include "shell/CloseableView.h"
#include "shell/FillProgress.h"
#include "ui/BarDividers.h"
#include "ui/SettingsToggleButton.h"

#include <algorithm>

namespace events {

void RankSimpleRatingEventView::Visit(Fields& f) {
    f("closeableView", _closeableView)("timer", _timer)("timerText", _timerText);
    f("timerValue", _timerValue)("over", _over);
    f("rewardTab", _rewardTab)("rankTab", _rankTab)("toggleRankRoot", _toggleRankRoot);
    f("startPanel", _startPanel)("rewardInfoPanel", _rewardInfoPanel)("currentRank", _currentRank);
    f("nextRank", _nextRank)("progressStatus", _progressStatus)("rewardProgress", _rewardProgress);
    f("dividers", _dividers)("divider", _divider)("nextReward", _nextReward)("rewardPanel", _rewardPanel);
    f("rewardRoot", _rewardRoot)("rewardMoves", _rewardMoves)("rankInfoPanel", _rankInfoPanel);
    f("topTier", _topTier)("nextTier", _nextTier)("tierPercent", _tierPercent)("eventScore", _eventScore);
    f("nextGroup", _nextGroup)("nextTierScore", _nextTierScore)("rankPanel", _rankPanel);
    f("rankProgress", _rankProgress)("tierRoot", _tierRoot)("rankMoves", _rankMoves);
}

void RankSimpleRatingEventView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { backClicked.Raise(); });
    _rewardTab->clicked.Subscribe(life, [this] {
        swapToRewardsClicked.Raise();
        _rewardMoves->PlayClip("fill");
    });
    _rankTab->clicked.Subscribe(life, [this] {
        swapToLeadersClicked.Raise();
        _rankMoves->PlayClip("fill");
    });
}

void RankSimpleRatingEventView::SetTimer(std::string_view text, std::string_view value) {
    _timerText->SetText(text);
    _timerValue->SetText(value);
}

void RankSimpleRatingEventView::SetOver(bool isOver) {
    _timer->SetActive(!isOver);
    _over->SetActive(isOver);
}

void RankSimpleRatingEventView::SwapWindowType(RankTypeState type, bool isStarted) {
    const bool isReward = type == RankTypeState::Reward;
    _startPanel->SetActive(!isStarted);
    _rewardInfoPanel->SetActive(isStarted && isReward);
    _rankInfoPanel->SetActive(isStarted && !isReward);
    _rewardPanel->Owner().SetActive(isReward);
    _rankPanel->SetActive(!isReward);
    _rewardTab->SetInitialToggleState(isReward);
    _rankTab->SetInitialToggleState(!isReward);
}

void RankSimpleRatingEventView::ShowRankRow(std::size_t index) {
    if (index < _rewardRoot->Children().size()) {
        _rewardPanel->ScrollTo(*_rewardRoot->Children()[index], {0, 1});
    }
}

void RankSimpleRatingEventView::SetRank(int currentRank, std::string_view nextRank) {
    _currentRank->SetText(std::to_string(currentRank));
    _nextRank->SetText(nextRank);
}

// The bar is full, but counts nothing.
void RankSimpleRatingEventView::SetHighestRank(int rank, std::string_view text) {
    SetRank(rank, text);
    SetNextRewardIcon("ui-check");
    shell::FillProgress(*_rewardProgress, 1);
    DestroyAllChildren(*_dividers);
    _progressStatus->SetText("");
}

void RankSimpleRatingEventView::SetCompletedQuestsCount(int completedQuests, int requiredCompletedQuests,
                                                        Views& views) {
    const int done = std::min(completedQuests, requiredCompletedQuests);
    _progressStatus->SetText(std::to_string(done) + "/" + std::to_string(requiredCompletedQuests));
    shell::FillProgress(*_rewardProgress,
                        requiredCompletedQuests > 0 ? static_cast<float>(done) / requiredCompletedQuests : 0);
    ui::SetDividers(*_dividers, requiredCompletedQuests, _divider, views);
}

void RankSimpleRatingEventView::SetNextRewardIcon(std::string_view picture) {
    _nextReward->SetPicture(picture);
}

void RankSimpleRatingEventView::SetTierInfo(std::string_view title, bool isTop) {
    _topTier->SetActive(isTop);
    _nextTier->SetActive(!isTop);
    _nextGroup->SetActive(!isTop);
    _tierPercent->SetText(title);
}

void RankSimpleRatingEventView::SetScore(const BigInt& score, int missing) {
    _eventScore->SetText(score.ToText());
    _nextTierScore->SetText(std::to_string(std::max(0, missing)));
}

}  // namespace events

template<>
Type Describe<events::RankSimpleRatingEventView>() {
    return Class<events::RankSimpleRatingEventView>("Events.RankSimpleRatingEventView");
}
