#include "towns/DetailedBonusLevelsMediator.h"

#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Clock.h"
#include "engine/core/OneAtATime.h"
#include "engine/stage/Object.h"
#include "foundation/ObjectPool.h"
#include "towns/BonusLevelJourney.h"
#include "towns/BonusLevelRewardCardView.h"
#include "towns/BonusLevelSignsView.h"
#include "towns/BonusLevelsController.h"
#include "towns/BonusLevelsViewsProvider.h"
#include "towns/DetailedBonusLevelsView.h"
#include "world/Infrastructure.h"

#include <utility>

namespace towns {

using definitions::LevelModel;

namespace {

constexpr std::size_t maxRewardViewsCount = 15;  // rewards of a side town that its window shows
constexpr double doubleTap = .6;  // seconds after the payment in which another tap doesn't start the town

}  // namespace

void DetailedBonusLevelsMediator::Open(int levelId) {
    const LevelModel& level = _levels.GetLevel(levelId);
    _level = &level;
    _open.Begin(life);
    Bind(level);
    Update();
    _view->SetTitleTerm(level.levelNameTerm);
    _view->SetDescriptionTerm(level.bonusLvlDescTerm);
    _view->SetBannerImage(_views.GetBanner(level));
    _view->Signs().Show(_views.GetSeasonStamp(level), _views.GetResourceIcon(level));
    FillRewards(level);
}

void DetailedBonusLevelsMediator::Bind(const LevelModel& level) {
    const LevelModel* active = _levels.BonusLevel();
    const bool isActive = active == &level;
    _view->SetButtonState(!isActive);
    _view->SetStartAvailable(!active || isActive);
    if (isActive) {
        _view->buttonClicked.Subscribe(_open.Life(), OneAtATime([this] { return _journey.Continue(); }));
    } else if (!active) {
        _view->buttonClicked.Subscribe(_open.Life(), OneAtATime([this, id = level.id] {
                                           return IsResting() ? Reset() : _journey.Start(id);
                                       }));
    }
    _finance.GetLabel(level.bonusLvlResetTimerPrice).Then(_open.Life(), [this](const std::string& label) {
        _view->SetResetPrice(label);
    });
}

bool DetailedBonusLevelsMediator::IsResting() const {
    return !_levels.BonusLevel() && _levels.GetAttempt(_level->id).Has<world::GlobalTimer>();
}

void DetailedBonusLevelsMediator::Update() { _view->SetResting(IsResting()); }

// Afterwards "Start" appears where the price was.
Promise<> DetailedBonusLevelsMediator::Reset() {
    co_await _purchases.Buy({.prices = {_level->bonusLvlResetTimerPrice},
                             .reward = std::make_shared<definitions::ResetBonusLevelReward>(_level->id),
                             .analyticsParamName = "ResetTimer",
                             .analyticsPrice = std::make_shared<definitions::ResetBonusLevelPrice>(),
                             .analyticsLevel = _level->levelType});
    co_await _clock.Real(doubleTap);
}

void DetailedBonusLevelsMediator::FillRewards(const LevelModel& level) {
    Object& row = _view->RewardsContainer();
    _pool.Clear(row);
    for (RewardItemViewModel& reward : _views.GetRewardViews(level)) {
        if (row.Children().size() == maxRewardViewsCount) {
            break;
        }
        auto& card = _pool.Spawn<BonusLevelRewardCardView>("BonusLevelRewardCard", row);
        card.SetBackground(reward.background);
        card.SetReward(reward.picture, reward.isManagerCard);
        card.SetAmount(reward.count);
        card.SetInfo(std::move(reward.action));
    }
}

// The window keeps its contents while it fades away.
void DetailedBonusLevelsMediator::Close() { _open.End(); }

}  // namespace towns

template<>
Type Describe<towns::DetailedBonusLevelsMediator>() {
    using namespace towns;
    return Class<DetailedBonusLevelsMediator>("Towns.DetailedBonusLevelsMediator")
        .Needs<Lifetime, shell::ViewContainer<DetailedBonusLevelsView>, BonusLevelsController,
               BonusLevelsViewsProvider, BonusLevelJourney, economy::IFinanceProcessor,
               economy::IPurchaseTracker, foundation::ObjectPool, Clock>();
}
