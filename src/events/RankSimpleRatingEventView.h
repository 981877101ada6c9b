#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>

class Animator;
class BigInt;
class Graphic;
class Label;
class ScrollView;
class Views;

namespace shell {
class CloseableView;
}
namespace ui {
class SettingsToggleButton;
}

namespace events {

class RankProgress;

enum class RankTypeState { Rank, Reward };

// How far the player has come in the event. One tab shows what each rank brings, the other one the groups of
// players.
class RankSimpleRatingEventView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> backClicked;
    Signal<> swapToRewardsClicked;
    Signal<> swapToLeadersClicked;

    Object& RewardRoot() const { return *_rewardRoot; }  // for a row of each rank
    Object& TierRoot() const { return *_tierRoot; }      // and of each group
    Object& ToggleRankRoot() const { return *_toggleRankRoot; }

    void SetTimer(std::string_view text, std::string_view value);
    void SetOver(bool isOver);                                // instead of the time that is left
    void SwapWindowType(RankTypeState type, bool isStarted);  // if not started, it asks the player to enter
    void ShowRankRow(std::size_t index);                      // with all above it scrolled out of sight

    void SetRank(int currentRank, std::string_view nextRank);
    void SetCompletedQuestsCount(int completedQuests, int requiredCompletedQuests, Views& views);
    void SetNextRewardIcon(std::string_view picture);
    void SetHighestRank(int rank, std::string_view text);  // instead of these three

    RankProgress& Place() const { return *_rankProgress; }
    void SetTierInfo(std::string_view title, bool isTop);
    void SetScore(const BigInt& score, int missing);  // for the next group

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<Object> _timer;
    Ref<Label> _timerText;
    Ref<Label> _timerValue;
    Ref<Object> _over;
    Ref<ui::SettingsToggleButton> _rewardTab;
    Ref<ui::SettingsToggleButton> _rankTab;
    Ref<Object> _toggleRankRoot;
    Ref<Object> _startPanel;

    Ref<Object> _rewardInfoPanel;
    Ref<Label> _currentRank;
    Ref<Label> _nextRank;
    Ref<Label> _progressStatus;
    Ref<Object> _rewardProgress;
    Ref<Object> _dividers;
    std::string _divider;
    Ref<Graphic> _nextReward;
    Ref<ScrollView> _rewardPanel;
    Ref<Object> _rewardRoot;
    Ref<Animator> _rewardMoves;

    Ref<Object> _rankInfoPanel;
    Ref<Object> _topTier;
    Ref<Object> _nextTier;
    Ref<Label> _tierPercent;
    Ref<Label> _eventScore;
    Ref<Object> _nextGroup;
    Ref<Label> _nextTierScore;
    Ref<Object> _rankPanel;
    Ref<RankProgress> _rankProgress;
    Ref<Object> _tierRoot;
    Ref<Animator> _rankMoves;
};

}  // namespace events
