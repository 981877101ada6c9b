#include "towns/DetailedBonusLevelsMediator.h"

#include "definitions/Levels.h"
#include "engine/core/Clock.h"
#include "engine/core/OneAtATime.h"
#include "foundation/ObjectPool.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelRewardCardView.h"
#include "towns/BonusLevelSignsView.h"
#include "towns/BonusLevelsController.h"
#include "towns/BonusLevelsViewsProvider.h"
#include "towns/ChangeLevelController.h"
#include "towns/DetailedBonusLevelsView.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

#include <utility>

namespace towns {

using definitions::LevelModel;

namespace {

constexpr std::size_t maxRewardViewsCount = 15;
constexpr double beforeJourney = 1;  // seconds

}  // namespace

DetailedBonusLevelsMediator::DetailedBonusLevelsMediator(
    Lifetime& scopeLife, shell::ViewContainer<DetailedBonusLevelsView> view,
    const BonusLevelsController& levels, const BonusLevelsViewsProvider& views, ChangeLevelController& ways,
    Later<states::GameStateMachine> screens, world::GameWorld& game, tutorial::ITutorial& tutorial,
    foundation::ObjectPool& pool, Clock& clock)
    : life(scopeLife),
      _view(view),
      _levels(levels),
      _views(views),
      _ways(ways),
      _screens(screens),
      _game(game),
      _tutorial(tutorial),
      _pool(pool),
      _clock(clock) {}

void DetailedBonusLevelsMediator::Open(int levelId) {
    const LevelModel& level = _levels.GetLevel(levelId);
    _open.Begin(life);
    Bind(level);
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
        _view->buttonClicked.Subscribe(_open.Life(), OneAtATime([this] { return Continue(); }));
    } else if (!active) {
        _view->buttonClicked.Subscribe(_open.Life(), OneAtATime([this, id = level.id] { return Start(id); }));
    }
}

void DetailedBonusLevelsMediator::FillRewards(const LevelModel& level) {
    for (RewardItemViewModel& reward : _views.GetRewardViews(level)) {
        if (_rewardCards.size() == maxRewardViewsCount) {
            break;
        }
        auto& card = _pool.Spawn<BonusLevelRewardCardView>("BonusLevelRewardCard", _view->RewardsContainer());
        card.SetBackground(reward.background);
        card.SetReward(reward.picture, reward.isManagerCard);
        card.SetAmount(reward.count);
        card.SetInfo(std::move(reward.action));
        _rewardCards.emplace_back(card);
    }
}

Promise<> DetailedBonusLevelsMediator::Start(int levelId) {
    co_await _tutorial.StepsFinished();
    _game.Set<world::SwitchingLevel>(true);
    startBonusLevel.Raise(levelId);
    _ways.StartNewLevel(levelId);
}

// Whoever is there already finds his town behind both windows.
Promise<> DetailedBonusLevelsMediator::Continue() {
    if (_levels.IsBonusLevelActive()) {
        _screens->GoBack();
        _screens->GoBack();
        co_return;
    }
    co_await _clock.Real(beforeJourney);
    _ways.SwitchToBonusLevel();
}

void DetailedBonusLevelsMediator::Close() {
    _open.End();
    for (const Ref<BonusLevelRewardCardView>& card : std::exchange(_rewardCards, {})) {
        if (card) {
            _pool.Recycle(card.Get());
        }
    }
}

}  // namespace towns

template<>
Type Describe<towns::DetailedBonusLevelsMediator>() {
    using namespace towns;
    return Class<DetailedBonusLevelsMediator>("Towns.DetailedBonusLevelsMediator")
        .Needs<Lifetime, shell::ViewContainer<DetailedBonusLevelsView>, BonusLevelsController,
               BonusLevelsViewsProvider, ChangeLevelController, Later<states::GameStateMachine>,
               world::GameWorld, tutorial::ITutorial, foundation::ObjectPool, Clock>();
}
