#include "chests/ChestOpener.h"

#include "chests/ChestOpenMediator.h"
#include "chests/ChestPayout.h"
#include "definitions/Chests.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/IsAny.h"
#include "notices/RewardMemory.h"
#include "notices/RewardNoticeController.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "world/Chests.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <utility>

using namespace definitions;

namespace chests {

namespace {

constexpr float farmArrives = .8f;  // seconds until the buttons around a farm have hopped to their places

template<class Currency, class... Kinds>
void Hide(world::GameWorld& game, const RewardList& surprise) {
    double amount = 0;
    for (const Reward& reward : surprise) {
        amount += IsAny<Kinds...>(*reward) ? AmountOf(*reward) : 0;
    }
    if (world::ValueOf<world::InClosedChests<Currency>>(game) != amount) {
        game.Replace<world::InClosedChests<Currency>>(amount);
    }
}

Reward PackOf(const ChestReward& chest, const RewardList& contents) {
    auto pack = std::make_shared<PackReward>();
    pack->term = chest.term;
    pack->chestViewId = chest.viewId;
    pack->rewards = contents;
    return pack;
}

}  // namespace

ChestOpener::ChestOpener(Lifetime& scopeLife, world::GameWorld& game, ChestPayout& payout,
                         notices::RewardMemory& memory, notices::RewardNoticeController& notices,
                         states::GameStateMachine& screens, states::PauseOverlayGameStateMachine& pauses,
                         ChestOpenMediator& opening)
    : life(scopeLife),
      _game(game),
      _payout(payout),
      _memory(memory),
      _notices(notices),
      _screens(screens),
      _pauses(pauses) {
    opening.cardsTurned.Subscribe(life, [this] { EndSurprise(); });
}

Promise<> ChestOpener::Open(Chest chest, Entity context, RewardViewOptions options) {
    const RewardList rewards = _payout.Give(*chest, context);
    const Reward contents = PackOf(*chest, rewards);
    _memory.Add(contents);
    _waiting.push_back({{std::move(chest), rewards, options}, contents, rewards, {}});
    TellCounters();
    const Promise<> seen = _waiting.back().seen.Get();
    if (!Has(options, RewardViewOptions::DisableNotify)) {
        AnnounceManagers(_waiting.back().chest.rewards);
    }
    if (CanShow()) {
        ShowNext();
    }
    return seen;
}

void ChestOpener::ShowMissed(std::shared_ptr<const PackReward> contents) {
    auto chest = std::make_shared<ChestReward>(contents->term, contents->chestViewId,
                                               std::vector<std::shared_ptr<const ChestConditional>>());
    _memory.Add(contents);
    AnnounceManagers(contents->rewards);
    RewardList surprise = contents->rewards;
    std::erase_if(surprise, [](const Reward& reward) {  // this money may be in another town
        return IsAny<BigSoftCurrencyReward, SoftCurrencyReward, EventPieCurrencyReward>(*reward);
    });
    _waiting.push_back(
        {{std::move(chest), contents->rewards, RewardViewOptions::Default}, contents, surprise, {}});
    TellCounters();
}

// New managers are announced in addition to their cards, when the player has left the last chest.
void ChestOpener::AnnounceManagers(const RewardList& rewards) {
    for (const Reward& reward : rewards) {
        if (dynamic_cast<const ManagersCardReward*>(reward.get())) {
            _notices.AddToQueue(reward);
        }
    }
}

bool ChestOpener::IsOpen() const { return _screens.IsActive<ChestRewardsGameState>(); }

// No chest opens over a scene that has to play to its end, such as the way out of the town: the next town
// opens it.
bool ChestOpener::CanShow() const {
    return !IsOpen() && !_notices.IsActive() && _screens.IsInStack<states::CoreGameState>() &&
           !_screens.CurrentIs(shell::IState::DisablePause) &&
           _pauses.IsActive<states::EmptyPauseOverlayGameState>();
}

// Behind a chest is a picture of the farm, so the farm has to be complete.
void ChestOpener::OnTick(float seconds) {
    if (!CanShow()) {
        return;
    }
    _farmSeen += seconds;
    if (HasWaiting() && _farmSeen > farmArrives) {
        ShowNext();
    }
}

Promise<> ChestOpener::ShowNext() {
    Given next = std::move(_waiting.front());
    _waiting.pop_front();
    _unseen = next.contents;
    _surprise = next.surprise;
    _screens.Enter<ChestRewardsGameState>(next.chest);
    co_await _screens.Closed<ChestRewardsGameState>();
    if (!IsOpen()) {
        EndSurprise();
    }
    next.seen.Complete();
}

void ChestOpener::EndSurprise() {
    _memory.Remove({std::exchange(_unseen, nullptr)});
    _surprise = {};
    TellCounters();
}

void ChestOpener::TellCounters() {
    RewardList all = _surprise;
    for (const Given& chest : _waiting) {
        all.insert(all.end(), chest.surprise.begin(), chest.surprise.end());
    }
    Hide<world::SoftCurrency, BigSoftCurrencyReward, SoftCurrencyReward>(_game, all);
    Hide<world::HardCurrency, HardCurrencyReward>(_game, all);
    Hide<world::PieCurrency, PieCurrencyReward>(_game, all);
    Hide<world::ThematicEventPieCurrency, EventPieCurrencyReward>(_game, all);
}

}  // namespace chests

template<>
Type Describe<chests::ChestOpener>() {
    return Class<chests::ChestOpener>("Chests.ChestOpener")
        .Needs<Lifetime, world::GameWorld, chests::ChestPayout, notices::RewardMemory,
               notices::RewardNoticeController, states::GameStateMachine,
               states::PauseOverlayGameStateMachine, chests::ChestOpenMediator>();
}
