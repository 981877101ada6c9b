#include "towns/BonusLevelsMediator.h"

#include "definitions/Levels.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "foundation/TimeFormat.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelCardView.h"
#include "towns/BonusLevelSignsView.h"
#include "towns/BonusLevelsController.h"
#include "towns/BonusLevelsView.h"
#include "towns/DetailedBonusLevelsGameState.h"
#include "world/Infrastructure.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace towns {

using definitions::LevelModel;

BonusLevelsMediator::BonusLevelsMediator(Lifetime& scopeLife, shell::ViewContainer<BonusLevelsView> window,
                                         const BonusLevelsController& levels,
                                         const BonusLevelsViewsProvider& views,
                                         Later<states::GameStateMachine> screens,
                                         foundation::ObjectPool& pool, const Localisation& texts)
    : life(scopeLife),
      _window(window),
      _levels(levels),
      _views(views),
      _screens(screens),
      _pool(pool),
      _texts(texts) {}

void BonusLevelsMediator::Open() {
    _open.Begin(life);
    for (const LevelModel* level : LevelsInOrder()) {
        BonusLevelCard& card = CardOf(*level);
        FillStaticValues(card);
        FillDynamicValues(card);
        Bind(card);
    }
}

void BonusLevelsMediator::Update() {
    for (const auto& [id, card] : _cards) {
        FillDynamicValues(card);
    }
}

// The active one comes first.
std::vector<const LevelModel*> BonusLevelsMediator::LevelsInOrder() const {
    std::vector<const LevelModel*> levels = _levels.BonusLevels();
    std::ranges::stable_partition(levels,
                                  [this](const LevelModel* level) { return level == _levels.BonusLevel(); });
    return levels;
}

BonusLevelsMediator::BonusLevelCard& BonusLevelsMediator::CardOf(const LevelModel& level) {
    const Entity attempt = _levels.GetAttempt(level.id);
    if (!attempt.Alive()) {
        throw std::logic_error(
            fmt::format("Missing BonusLevelAttempt Component with level id:'{}'!", level.id));
    }
    BonusLevelCard& card = _cards[level.id];
    if (!card.view) {
        card.attempt = attempt;
        card.level = &level;
        card.view = _pool.Spawn<BonusLevelCardView>("BonusLevelCard", _window->BonusCardsContainer());
    }
    return card;
}

void BonusLevelsMediator::FillRewards(BonusLevelCard& card) const {
    card.rewards = _views.GetRewardViews(*card.level);
    card.view->ClearRewards();
    const std::size_t count = std::min(card.rewards.size(), BonusLevelCardView::maxRewardCount);
    for (std::size_t i = 0; i < count; ++i) {
        const RewardItemViewModel& reward = card.rewards[i];
        card.view->SetReward(i, reward.slot, reward.picture, bool(reward.action), reward.isManagerCard);
    }
}

// A level is tagged as new only the first time that the list shows it unlocked.
void BonusLevelsMediator::FillStaticValues(BonusLevelCard& card) {
    const LevelModel& level = *card.level;
    BonusLevelCardView& view = *card.view;
    const bool isOpened = card.attempt.Has<world::Opened>();
    view.SetLevelName(level.levelNameTerm);
    view.SetNpcSender(level.npcNameTerm);
    view.SetLevel(level.requiredLevels.empty() ? 1 : level.requiredLevels.back() + 1);
    view.SetSeason(level.seasonImage);
    view.Signs().Show(_views.GetSeasonStamp(level), _views.GetResourceIcon(level));
    FillRewards(card);
    view.SetUnlocked(isOpened);
    view.SetNewTag(isOpened && card.attempt.Has<world::New>() && !card.attempt.Has<world::GlobalTimer>());
    if (isOpened) {
        card.attempt.Set<world::New>(false);
    }
}

// What the button of a side town's card does, and how long it takes until the town can be played again.
// Players who want to pay to skip that wait first read in the details what the town brings now.
void BonusLevelsMediator::FillDynamicValues(const BonusLevelCard& card) const {
    using enum BonusLevelCardView::Way;
    const LevelModel* active = _levels.BonusLevel();
    const auto* wait = card.attempt.Try<world::GlobalTimer>();
    card.view->SetWay(active == card.level ? Continue : active || wait ? Details : Start);
    card.view->SetTimerValue(wait ? foundation::SecondsToTime(wait->current, _texts) : "");
}

void BonusLevelsMediator::Bind(BonusLevelCard& card) {
    Lifetime& open = _open.Life();
    BonusLevelCardView& view = *card.view;
    view.taskClicked.Subscribe(
        open, [this, id = card.level->id] { _screens->Enter<DetailedBonusLevelsGameState>(id); });
    view.rewardInfoClicked.Subscribe(open, [&card](std::size_t index) { card.rewards.at(index).action(); });
}

Button* BonusLevelsMediator::StartButton(int levelId) const {
    const auto card = _cards.find(levelId);
    return card != _cards.end() && card->second.view ? &card->second.view->StartButton() : nullptr;
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelsMediator>() {
    using namespace towns;
    return Class<BonusLevelsMediator>("Towns.BonusLevelsMediator")
        .Needs<Lifetime, shell::ViewContainer<BonusLevelsView>, BonusLevelsController,
               BonusLevelsViewsProvider, Later<states::GameStateMachine>, foundation::ObjectPool,
               Localisation>();
}
