#include "gameevents/EventRewards.h"

#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "economy/LevelsService.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/EnumName.h"
#include "engine/core/Needs.h"
#include "foundation/Picks.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <utility>

namespace gameevents {

using namespace definitions;
using namespace world;

namespace {

constexpr std::size_t managersInChest = 2;  // whose cards are in one gift

}  // namespace

EventRewards::EventRewards(GameWorld& game, const economy::LevelsService& levels, IRandom& random)
    : _game(game),
      _levels(levels),
      _random(random),
      _withOthers(game.Select<OtherManagers>()),
      _withFirst(game.Select<AutomationManager>()) {}

Reward EventRewards::GenerateReward(Entity channel) {
    const GameEventModel* event = channel.Get<GameEventDefinition>().model;
    if (!event || dynamic_cast<const AppliedEventModel*>(event)) {
        return nullptr;
    }
    const Reward current = GetCurrentReward(channel);
    const auto* cards = dynamic_cast<const ManagerCardCountReward*>(current.get());
    const auto* ofCards = dynamic_cast<const ManagerCardEventModel*>(event);
    return cards && ofCards ? CardsFor(*ofCards, cards->cardCount) : current;
}

Reward EventRewards::GetCurrentReward(Entity channel) const {
    const RewardList& rewards = channel.Get<GameEventDefinition>().model->rewards;
    return rewards.at(static_cast<std::size_t>(GetAccumulatedBonusCount(channel)));
}

std::string EventRewards::HandleOf(const std::string& channelId, const GameEventModel& event) const {
    return std::string(NameOf(_levels.LevelType())) + "-" + channelId + "-" + std::to_string(event.id);
}

// The list may have become shorter since the last time.
int EventRewards::GetAccumulatedBonusCount(Entity channel) const {
    const GameEventModel& event = *channel.Get<GameEventDefinition>().model;
    const auto& taken = world::ValueOf<CompletedGameEventsDict>(_game);
    const auto count = taken.find(HandleOf(channel.Get<EventChannelId>().value, event));
    const int last = static_cast<int>(event.rewards.size()) - 1;
    return count == taken.end() ? 0 : std::clamp<int>(count->second, 0, std::max(last, 0));
}

void EventRewards::RecordGameEvent(const std::string& channelId, const GameEventModel& event) {
    auto taken = world::ValueOf<CompletedGameEventsDict>(_game);
    std::int16_t& count = taken[HandleOf(channelId, event)];
    if (++count >= static_cast<int>(event.rewards.size())) {
        count = 0;
    }
    _game.Replace<CompletedGameEventsDict>(std::move(taken));
}

bool EventRewards::HasManagers() const { return !_withFirst.Empty() || !_withOthers.Empty(); }

bool EventRewards::SomebodyWaitsForPies() const {
    return std::ranges::any_of(_withFirst, [this](Entity building) { return WaitsForPies(building); });
}

// Whether the building needs more cards to run by itself.
bool EventRewards::WaitsForCards(Entity building) const {
    const Entity manager = GetManagerEntity(_game, building.Get<AutomationManager>().id);
    if (building.Has<Automation>() || !manager.Alive()) {
        return false;
    }
    const int level = manager.Get<Manager>().level;
    return level < building.Get<BuildingDefinition>().model->requireAutoManagerLevel &&
           ValueOf<CountCards>(manager) <
               manager.Get<ManagerDefinition>().model->GetNextLevelSpec(level).requiredCards;
}

bool EventRewards::WaitsForPies(Entity building) const {
    if (!WaitsForCards(building)) {
        return false;
    }
    const Entity manager = GetManagerEntity(_game, building.Get<AutomationManager>().id);
    const IPrice* price =
        manager.Get<ManagerDefinition>().model->GetNextLevelSpec(manager.Get<Manager>().level).price.get();
    if (const auto* pies = dynamic_cast<const PieCurrencyPrice*>(price)) {
        return pies->Amount() >= ValueOf<PieCurrency>(_game);
    }
    const auto* pies = dynamic_cast<const EventPieCurrencyPrice*>(price);
    return pies && pies->Amount() >= ValueOf<ThematicEventPieCurrency>(_game);
}

Reward EventRewards::CardsFor(const ManagerCardEventModel& event, int cards) {
    std::vector<std::string> types;
    for (const auto& [type, weight] : event.weight) {
        types.push_back(type);
    }
    const auto type = ToEnum<ManagerCardType>(foundation::RandomItem(types, _random));
    std::vector<std::shared_ptr<const ChestConditional>> contents;
    for (const std::string& manager : ChooseManagers(type.value_or(ManagerCardType::Manager))) {
        contents.push_back(std::make_shared<RewardChestConditional>(
            RewardList{std::make_shared<ManagersCardReward>(cards, manager)}));
    }
    return std::make_shared<ChestReward>("Chests/chest_01", "chest_1", std::move(contents));
}

// First the managers who would let another building run by itself, then others of the given type. Managers
// who can't use any more cards come last. There may be fewer than a gift can hold.
std::vector<std::string> EventRewards::ChooseManagers(ManagerCardType type) {
    std::vector<std::string> chosen;
    std::vector<std::string> others;
    for (const Entity building : _withFirst) {
        (WaitsForCards(building) ? chosen : others).push_back(building.Get<AutomationManager>().id);
    }
    for (const Entity building : _withOthers) {
        const std::vector<std::string>& ids = building.Get<OtherManagers>().ids;
        others.insert(others.end(), ids.begin(), ids.end());
    }
    foundation::Shuffle(chosen, _random);
    foundation::Shuffle(others, _random);
    std::ranges::stable_sort(others, {}, [this, type](const std::string& id) {
        const Entity manager = GetManagerEntity(_game, id);
        const bool isUseful = manager.Alive() && economy::CardsToTheTop(manager) > 0;
        const bool isOfType = manager.Alive() && manager.Get<ManagerDefinition>().model->cardType == type;
        return std::pair(!isUseful, !isOfType);
    });
    for (const std::string& id : others) {
        if (chosen.size() < managersInChest && !std::ranges::count(chosen, id)) {
            chosen.push_back(id);
        }
    }
    chosen.resize(std::min(chosen.size(), managersInChest));
    return chosen;
}

}  // namespace gameevents

template<>
Type Describe<gameevents::EventRewards>() {
    return Class<gameevents::EventRewards>("GameEvents.EventRewards")
        .Needs<world::GameWorld, economy::LevelsService, IRandom>();
}
