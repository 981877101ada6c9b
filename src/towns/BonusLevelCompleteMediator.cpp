#include "towns/BonusLevelCompleteMediator.h"

#include "definitions/Quests.h"
#include "engine/core/Clock.h"
#include "foundation/ObjectPool.h"
#include "quests/GlobalQuestController.h"
#include "quests/Quest.h"
#include "towns/BonusLevelChestRewardView.h"
#include "towns/BonusLevelCompleteView.h"
#include "towns/BonusLevelSignsView.h"
#include "towns/BonusLevelsController.h"
#include "towns/BonusLevelsViewsProvider.h"
#include "towns/ChangeLevelController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace towns {

using definitions::LevelModel;

BonusLevelCompleteMediator::BonusLevelCompleteMediator(
    Lifetime& scopeLife, shell::ViewContainer<BonusLevelCompleteView> view,
    const BonusLevelsController& levels, const BonusLevelsViewsProvider& views,
    economy::IPurchaseTracker& purchases, ChangeLevelController& ways, quests::GlobalQuestController& quests,
    world::GameWorld& game, foundation::ObjectPool& pool, Clock& clock)
    : life(scopeLife),
      _view(view),
      _levels(levels),
      _views(views),
      _purchases(purchases),
      _ways(ways),
      _quests(quests),
      _game(game),
      _pool(pool),
      _clock(clock) {}

// Also called when the window reappears after the claimed chest.
void BonusLevelCompleteMediator::Open(int levelId) {
    if (_isClaimed) {
        return;
    }
    const LevelModel& level = _levels.GetLevel(levelId);
    const bool areAllDone = std::ranges::all_of(_quests.CurrentQuests(), &quests::Quest::IsCompleted);
    _view->SetTitleTerm(areAllDone ? "Window/BonusLevelRewards/Title"
                                   : "Window/ChestRewards/Congratulations");
    _view->SetBannerImage(_views.GetBanner(level));
    _view->Signs().Show(_views.GetSeasonStamp(level), _views.GetResourceIcon(level));
    ShowRewards(level);
    _view->claimClicked.Subscribe(_open.Begin(life), [this, &level] { Claim(level); });
}

void BonusLevelCompleteMediator::ShowRewards(const LevelModel& level) {
    _pool.Clear(_view->RewardsContainer());
    for (RewardItemViewModel& reward : _views.GetCompletedRewardViews(level)) {
        auto& view =
            _pool.Spawn<BonusLevelChestRewardView>("BonusLevelChestReward", _view->RewardsContainer());
        view.SetTitle(reward.titleTerm, reward.count);
        view.SetIcon(reward.picture);
        view.SetInfo(std::move(reward.action));
    }
}

// The end of the level and all its rewards are one save, made before the player sees any of them. After it
// the save no longer has this town, so quests that are finished while chests are open are collected at once.
Promise<> BonusLevelCompleteMediator::Claim(const LevelModel& level) {
    _isClaimed = true;
    _open.End();
    _view->SetClaimable(false);
    _game.Set<world::SwitchingLevel>(true);
    TellStatistics(level.id);
    Promise<> seen;
    const definitions::RewardList& rewards = level.GetCompleteRewards(_levels.IsFirstTimePlayed(level.id));
    _ways.CompleteBonusLevel([this, &seen, &rewards] {
        std::vector<Promise<economy::Deal>> given;
        for (const definitions::Reward& reward : rewards) {
            given.push_back(_purchases.Grant({.reward = reward}));
        }
        seen = All(given, _quests.CollectAllCompleted());
    });
    do {
        co_await _clock.Frames(1);
        if (const Promise<> more = _quests.CollectAllCompleted(); more.Pending()) {
            seen = All(seen, more);
        }
    } while (seen.Pending());
    _ways.SwitchToCampaign(false);
}

void BonusLevelCompleteMediator::TellStatistics(int levelId) {
    if (const quests::Quest* last = _quests.LastCompletedQuest()) {
        completeBonusLevel.Raise(levelId, last->Model().id);
    }
}

// The rewards stay visible while the window fades away.
void BonusLevelCompleteMediator::Close() {
    if (!_isClaimed) {
        _open.End();
    }
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelCompleteMediator>() {
    using namespace towns;
    return Class<BonusLevelCompleteMediator>("Towns.BonusLevelCompleteMediator")
        .Needs<Lifetime, shell::ViewContainer<BonusLevelCompleteView>, BonusLevelsController,
               BonusLevelsViewsProvider, economy::IPurchaseTracker, ChangeLevelController,
               quests::GlobalQuestController, world::GameWorld, foundation::ObjectPool, Clock>();
}
