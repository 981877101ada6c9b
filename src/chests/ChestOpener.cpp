#include "chests/ChestOpener.h"

#include "chests/ChestContents.h"
#include "chests/ChestOpenMediator.h"
#include "definitions/Rewards.h"
#include "economy/FinanceProcessor.h"
#include "economy/ICampaign.h"
#include "economy/ISaver.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "notices/RewardNoticeController.h"
#include "shell/DefinitionsHolder.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "world/Chests.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <typeinfo>

using namespace definitions;

namespace chests {

namespace {

bool AreOfOneKind(const IReward& one, const IReward& other) {
    if (typeid(one) != typeid(other)) {
        return false;
    }
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&one)) {
        return cards->managerId == static_cast<const ManagersCardReward&>(other).managerId;
    }
    return IsAny<PieCurrencyReward, HardCurrencyReward, EventPieCurrencyReward>(one);
}

void AddTo(RewardList& contents, const Reward& reward) {
    const auto same =
        std::ranges::find_if(contents, [&reward](const Reward& one) { return AreOfOneKind(*one, *reward); });
    if (same == contents.end()) {
        contents.push_back(reward);
    } else {
        *same = dynamic_cast<const IAddable&>(*reward).GetAddition(**same);
    }
}

template<class Currency>
void Hide(world::GameWorld& game, double amount) {
    if (world::ValueOf<world::InClosedChests<Currency>>(game) != amount) {
        game.Replace<world::InClosedChests<Currency>>(amount);
    }
}

}  // namespace

ChestOpener::ChestOpener(Lifetime& scopeLife, world::GameWorld& game,
                         const shell::DefinitionsHolder& definitions, const economy::ICampaign& campaign,
                         IRandom& random, economy::FinanceProcessor& finance, economy::ISaver& saver,
                         notices::RewardNoticeController& notices, states::GameStateMachine& screens,
                         states::PauseOverlayGameStateMachine& pauses, ChestOpenMediator& opening)
    : life(scopeLife),
      _game(game),
      _definitions(definitions),
      _campaign(campaign),
      _random(random),
      _finance(finance),
      _saver(saver),
      _notices(notices),
      _screens(screens),
      _pauses(pauses) {
    opening.cardsTurned.Subscribe(life, [this] { EndSurprise(); });
}

Promise<> ChestOpener::Open(Chest chest, Entity context, RewardViewOptions options) {
    const Money before = Owned();
    RewardList rewards = Give(*chest, context);
    Money surprise = Owned();
    std::ranges::transform(surprise, before, surprise.begin(), std::minus());
    _waiting.push_back({{std::move(chest), std::move(rewards), options}, context, surprise, {}});
    TellCounters();
    const Promise<> seen = _waiting.back().seen.Get();
    if (CanShow()) {
        ShowNext();
    }
    return seen;
}

void ChestOpener::GrantSilently(const ChestReward& chest) {
    const RewardList rewards = Give(chest, _context);
    if (!Has(_options, RewardViewOptions::DisableNotify)) {
        Announce(rewards);
    }
}

RewardList ChestOpener::Give(const ChestReward& chest, Entity context) {
    const auto oneSave = _saver.HoldSaves();
    RewardList given;
    for (const Reward& reward : Draw(chest, context)) {
        try {
            given.push_back(GiveOne(reward));
        } catch (const std::exception& failure) {
            LogError(chest.ToString() + ": " + reward->ToString() + ": " + failure.what());
        }
    }
    if (given.empty()) {
        throw std::runtime_error("There was nothing in " + chest.ToString());
    }
    _saver.Save(true);
    return given;
}

// What lies in a chest that lies in the chest comes out with the rest, and equal things as one.
RewardList ChestOpener::Draw(const ChestReward& chest, Entity context) const {
    RewardList contents;
    for (const Reward& reward : GetRewards(chest, {_game, _definitions, _random, context, &_campaign})) {
        if (const auto* inner = dynamic_cast<const ChestReward*>(reward.get())) {
            for (const Reward& more : Draw(*inner, context)) {
                AddTo(contents, more);
            }
        } else if (reward) {
            contents.push_back(reward);
        }
    }
    return contents;
}

Reward ChestOpener::GiveOne(const Reward& reward) {
    const BigInt before = world::ValueOf<world::SoftCurrency>(_game);
    const Promise<> given = _finance.Give(reward, {}, RewardViewOptions::DisableNotify);
    if (!given.Pending()) {
        given.Value();
    }
    if (dynamic_cast<const IdleTimeReward*>(reward.get())) {
        return std::make_shared<BigSoftCurrencyReward>(world::ValueOf<world::SoftCurrency>(_game) - before);
    }
    return reward;
}

// A new manager is news beyond his cards.
void ChestOpener::Announce(const RewardList& rewards) {
    for (const Reward& reward : rewards) {
        if (dynamic_cast<const ManagersCardReward*>(reward.get())) {
            _notices.AddToQueue(reward);
        }
    }
}

bool ChestOpener::IsOpen() const { return _screens.IsActive<ChestRewardsGameState>(); }

bool ChestOpener::CanShow() const {
    return !IsOpen() && _screens.IsInStack<states::CoreGameState>() &&
           _pauses.IsActive<states::EmptyPauseOverlayGameState>();
}

// The news of one chest are read before the next is opened.
void ChestOpener::OnTick(float) {
    if (!_waiting.empty() && CanShow() && !_notices.IsActive()) {
        ShowNext();
    }
}

Promise<> ChestOpener::ShowNext() {
    Given next = std::move(_waiting.front());
    _waiting.pop_front();
    _context = next.context;
    _options = next.chest.options;
    _surprise = next.surprise;
    _screens.Enter<ChestRewardsGameState>(next.chest);
    if (!Has(next.chest.options, RewardViewOptions::DisableNotify)) {
        Announce(next.chest.rewards);  // which waits until the chest is left
    }
    co_await _screens.Closed<ChestRewardsGameState>();
    if (!IsOpen()) {
        EndSurprise();
    }
    next.seen.Complete();
}

void ChestOpener::EndSurprise() {
    _surprise = {};
    TellCounters();
}

ChestOpener::Money ChestOpener::Owned() const {
    return {world::ValueOf<world::SoftCurrency>(_game).ToDouble(), world::ValueOf<world::HardCurrency>(_game),
            world::ValueOf<world::PieCurrency>(_game),
            world::ValueOf<world::ThematicEventPieCurrency>(_game)};
}

void ChestOpener::TellCounters() {
    Money hidden = _surprise;
    for (const Given& chest : _waiting) {
        std::ranges::transform(hidden, chest.surprise, hidden.begin(), std::plus());
    }
    Hide<world::SoftCurrency>(_game, hidden[0]);
    Hide<world::HardCurrency>(_game, hidden[1]);
    Hide<world::PieCurrency>(_game, hidden[2]);
    Hide<world::ThematicEventPieCurrency>(_game, hidden[3]);
}

}  // namespace chests

template<>
Type Describe<chests::ChestOpener>() {
    return Class<chests::ChestOpener>("Chests.ChestOpener")
        .Needs<Lifetime, world::GameWorld, shell::DefinitionsHolder, economy::ICampaign, IRandom,
               economy::FinanceProcessor, economy::ISaver, notices::RewardNoticeController,
               states::GameStateMachine, states::PauseOverlayGameStateMachine, chests::ChestOpenMediator>();
}
