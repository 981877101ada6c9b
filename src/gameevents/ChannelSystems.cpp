#include "definitions/Rewards.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "foundation/Picks.h"
#include "gameevents/ChannelDefinitions.h"
#include "gameevents/EventRewards.h"
#include "gameevents/GameEventNews.h"
#include "gameevents/GameEventState.h"
#include "gameevents/GameEventsController.h"
#include "offers/OfferItemView.h"
#include "scene/BuildingResourceController.h"
#include "shop/Entries.h"
#include "states/GameStateMachine.h"
#include "states/IInterruption.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

#include <fmt/format.h>

// Each channel offers one event at a time: it waits, offers one, the event runs if the player takes it, and
// the channel waits again. The systems stand in the order in which they run.
namespace gameevents {

using namespace world;
using definitions::GameEventChannelModel;
using definitions::GameEventModel;

namespace {

const GameEventModel* FindEvent(Entity channel, int id) {
    for (const auto& event : channel.Get<EventChannelDefinition>().model->items) {
        if (event->id == id) {
            return event.get();
        }
    }
    return nullptr;
}

template<class... T>
void RemoveAll(Entity entity) {
    ((entity.Has<T>() ? entity.Remove<T>() : void()), ...);
}

void End(Entity channel) {
    channel.Set<GameEventCompleted>(true);
    RemoveAll<Timer>(channel);
}

}  // namespace

// The save holds only the id of the offered event. Channels that the data no longer has are removed here.
class EventChannelsInitializeSystem final : public System {
public:
    EventChannelsInitializeSystem(GameWorld& game, ChannelDefinitions& definitions)
        : _game(game), _definitions(definitions), _channels(game.Select<EventChannelId>()) {}

    void Initialise() override {
        for (const GameEventChannelModel& model : _definitions.All()) {
            Entity channel = FindBy(_channels, &EventChannelId::value, model.id);
            if (!channel.Alive()) {
                channel = _game.Create();
                channel.Add<EventChannelId>(model.id);
            }
            channel.Replace<EventChannelDefinition>(&model);
        }
        for (const Entity channel : _channels) {
            if (!channel.Has<EventChannelDefinition>()) {
                channel.Destroy();
            }
        }
    }

private:
    GameWorld& _game;
    ChannelDefinitions& _definitions;
    Group& _channels;
};

// While the player looks at an event, no time runs out and nothing new is offered.
class EventChannelsPauseSystem final : public System {
public:
    EventChannelsPauseSystem(GameWorld& game, const states::GameStateMachine& screens)
        : _screens(screens), _channels(game.Select<EventChannelId>()) {}

    void Initialise() override { Execute(); }
    void Execute() override {
        const bool isLooking = _screens.IsInStack<GameEventState>();
        for (const Entity channel : _channels) {
            channel.Set<Active>(!isLooking);
            channel.Set<TimerPaused>(isLooking);
        }
    }

private:
    const states::GameStateMachine& _screens;
    Group& _channels;
};

// A channel whose pause is over waits for its turn. It pauses again when it has nothing to offer, or when
// another event is on the screen: one is enough. What it could offer is worked out when the pause ends and
// when its turn comes, not in each frame, because boosts take the whole chain into account.
class EventChannelsUpdateSystem final : public System, public states::IInterruption {
public:
    EventChannelsUpdateSystem(GameWorld& game, GameEventsController& rules,
                              const economy::LevelsService& levels, GameEventNews& news, IRandom& random)
        : _game(game),
          _rules(rules),
          _levels(levels),
          _news(news),
          _random(random),
          _idle(game.Select(All<EventChannelId, EventChannelDefinition, Active>()
                                .None<GameEventCompleted, ActiveEvent, Timer>())),
          _running(game.Select<ActiveEvent>()),
          _offers(game.Select<Offer>()) {
        _rested.Watch(_idle);
    }

    void Execute() override {
        if (!_game.Has<AvailableOffers>()) {
            return;
        }
        const bool isOtherOffered = std::ranges::any_of(
            _offers, [](Entity offer) { return offer.Get<Offer>().offerSide == OfferSide::Right; });
        const bool isAsked = !_rested.Take().empty();
        for (const Entity channel : _idle) {
            if (isOtherOffered || (isAsked && PossibleIn(channel).empty())) {
                channel.Set<GameEventCompleted>(true);
            }
        }
    }
    void Deactivate() override { _rested.Stop(); }

    Turn Waits() override {
        return _game.Has<AvailableOffers>() && !_idle.Empty() ? Turn::Boost : Turn::None;
    }
    void Come() override {
        const Entity channel = _idle.First();
        const GameEventsController::Events events = PossibleIn(channel);
        if (events.empty()) {
            channel.Set<GameEventCompleted>(true);
            return;
        }
        const auto& tuning = channel.Get<EventChannelDefinition>().model->coefficientHighPriorityModel;
        const std::vector<float> chances = _rules.GetChances(tuning, events);
        Begin(channel, *events[static_cast<std::size_t>(foundation::WeightedIndex(chances, _random))]);
    }

private:
    GameEventsController::Events PossibleIn(Entity channel) const {
        const GameEventChannelModel& model = *channel.Get<EventChannelDefinition>().model;
        GameEventsController::Events events;
        for (const auto& event : model.items) {
            if (IsAllowed(*event) && _rules.CanApplyEvent(model.coefficientHighPriorityModel, *event)) {
                events.push_back(event.get());
            }
        }
        return events;
    }

    // Some events come only in certain towns, and none comes twice at the same time.
    bool IsAllowed(const GameEventModel& event) const {
        return (event.IsAllowForAllLevel() ||
                std::ranges::count(event.allowOnLevelIds, _levels.LevelId()) > 0) &&
               std::ranges::none_of(_running, [&event](Entity channel) {
                   return channel.Get<ActiveEvent>().value == event.id;
               });
    }

    void Begin(Entity channel, const GameEventModel& event) {
        _news.created.Raise(GetOfferAdsId(event));
        channel.Add<ActiveEvent>(event.id);
        channel.Set<ActiveEventTimeout>(true);
        channel.Add<Timer>(event.offerDurationSec, event.offerDurationSec);
        LogInfo(fmt::format("Channel #{}: Created event {} for {}s", channel.Get<EventChannelId>().value,
                            event.ToString(), event.offerDurationSec));
    }

    GameWorld& _game;
    GameEventsController& _rules;
    const economy::LevelsService& _levels;
    GameEventNews& _news;
    IRandom& _random;
    Group& _idle;
    Collector _rested;
    Group& _running;
    Group& _offers;
};

// Ends what the channels of a group offer, or what runs in them.
class EventEndSystem : public System {
public:
    void Execute() final {
        for (const Entity channel : _over) {
            channel.Remove<ActiveEvent>();
        }
    }

protected:
    explicit EventEndSystem(Group& over) : _over(over) {}

private:
    Group& _over;
};

// The icon at the right disappears when the player hasn't taken it in time.
class EventChannelsDeactivateActiveOfferSystem final : public EventEndSystem {
public:
    explicit EventChannelsDeactivateActiveOfferSystem(GameWorld& game)
        : EventEndSystem(game.Select(All<ActiveEvent, Offer>().None<Timer>())) {}
};

// The button on the main screen, for as long as the event can be taken.
class EventChannelsOfferUpdateSystem final : public System {
public:
    EventChannelsOfferUpdateSystem(GameWorld& game, GameEventsController& rules,
                                   const scene::BuildingResourceController& goods)
        : _game(game), _rules(rules), _goods(goods), _channels(game.Select<EventChannelId>()) {
        _bought.Watch(game.Select(All<BuildingConfig, Opened>()));
    }

    void Initialise() override { Execute(); }
    void Execute() override {
        const bool hasBought = !_bought.Take().empty();
        for (const Entity channel : _channels) {
            const bool isOffered =
                channel.Has<ActiveEvent>() && channel.Has<Timer>() && !channel.Has<AppliedEvent>();
            const int shown = ValueOf<EventChannelOfferId>(channel, -1);
            if (isOffered && channel.Has<Offer>() && shown == channel.Get<ActiveEvent>().value) {
                if (hasBought && channel.Has<GameEventDefinition>()) {
                    Renew(channel);
                }
                continue;
            }
            RemoveAll<Offer, EventChannelOfferId>(channel);
            if (isOffered) {
                Show(channel, channel.Get<ActiveEvent>().value);
            }
        }
    }

    void Deactivate() override { _bought.Stop(); }

private:
    // The player has bought other things: the offer may bring less than before, or nothing.
    void Renew(Entity channel) {
        if (!_rules.StillHelps(channel)) {
            End(channel);
        } else if (const auto* icon = channel.Try<OfferView>()) {
            icon->view->SetExtraText(_rules.GetExtraText(channel));
        }
    }

    void Show(Entity channel, int id) {
        const GameEventModel* event = FindEvent(channel, id);
        if (!event) {
            LogWarning(fmt::format("Not found gameEventModel with index: {}", id));
            channel.Remove<ActiveEvent>();
            return;
        }
        const auto* boost = dynamic_cast<const definitions::FarmBuildingProductionIncreaseEventModel*>(event);
        const auto* levels = dynamic_cast<const definitions::IncreaseBuildingLevelToStepEventModel*>(event);
        if ((boost || levels) && !FarmOf(channel).Alive()) {
            const auto& tuning = channel.Get<EventChannelDefinition>().model->coefficientHighPriorityModel;
            const std::optional<int> farm =
                boost ? _rules.FindFarmToBoost(tuning, *boost) : _rules.FindFarmToRaise(*levels);
            if (!farm) {
                End(channel);
                return;
            }
            channel.Replace<BuildingNumber>(*farm);
        }
        channel.Add<EventChannelOfferId>(id);
        if (boost) {
            channel.Add<Offer>(OfferSide::Right, GoodsOf(FarmOf(channel)), "GameEventOfferItemX10");
        } else {
            channel.Add<Offer>(OfferSide::Right, event->offerViewName,
                               levels ? "GameEventOfferItem+10" : "OfferItem");
        }
    }

    Entity FarmOf(Entity channel) const {
        return GetBuildingEntity(_game, ValueOf<BuildingNumber>(channel, definitions::noBuildingNumber));
    }

    std::string GoodsOf(Entity farm) const {
        const auto& model = *farm.Get<BuildingDefinition>().model;
        const auto* goods = _goods.GetResourceModel(model.resourceType, model.viewResourceType);
        return goods ? goods->uiViewName : "";
    }

    GameWorld& _game;
    GameEventsController& _rules;
    const scene::BuildingResourceController& _goods;
    Group& _channels;
    Collector _bought;
};

// How long it takes until the next icon comes, after one was taken or ignored.
class EventChannelsIntervalSystem final : public System {
public:
    explicit EventChannelsIntervalSystem(GameWorld& game)
        : _finished(game.Select(All<EventChannelId, EventChannelDefinition, GameEventCompleted>()
                                    .None<ActiveEvent, ActiveEventTimeout, Offer>())) {}

    void Execute() override {
        for (const Entity channel : _finished) {
            const GameEventChannelModel& model = *channel.Get<EventChannelDefinition>().model;
            const auto pause = static_cast<float>(channel.Has<GameEventHasBeenApplied>()
                                                      ? model.intervalToNextOfferAfterGetEvent
                                                      : model.intervalToNextOfferAfterSkip);
            channel.Replace<Timer>(pause, pause);
            channel.Set<GameEventCompleted>(false);
            channel.Set<AppliedEvent>(false);
            channel.Set<GameEventHasBeenApplied>(false);
        }
    }

private:
    Group& _finished;
};

class GameEventDefinitionUpdateSystem final : public System {
public:
    explicit GameEventDefinitionUpdateSystem(GameWorld& game)
        : _unknown(game.Select(All<EventChannelDefinition, ActiveEvent>().None<GameEventDefinition>())) {}

    void Initialise() override { Execute(); }  // for the buttons that are there from the start
    void Execute() override {
        for (const Entity channel : _unknown) {
            if (const auto* event = FindEvent(channel, channel.Get<ActiveEvent>().value)) {
                channel.Add<GameEventDefinition>(event);
            }
        }
    }

private:
    Group& _unknown;
};

// Withdraws the free chest if the player has taken it in the shop meanwhile.
class EventChannelChestViewFilterSystem final : public System {
public:
    explicit EventChannelChestViewFilterSystem(GameWorld& game)
        : _game(game),
          _offered(game.Select(All<EventChannelId, GameEventDefinition>().None<GameEventCompleted>())) {}

    void Execute() override {
        for (const Entity channel : _offered) {
            const auto* gift =
                dynamic_cast<const definitions::RewardEventModel*>(channel.Get<GameEventDefinition>().model);
            const definitions::Reward reward = gift ? gift->LastReward() : nullptr;
            if (dynamic_cast<const definitions::ChestReward*>(reward.get()) && !shop::FreeChestReady(_game)) {
                End(channel);
            }
        }
    }

private:
    GameWorld& _game;
    Group& _offered;
};

// The contents of a gift are drawn when its icon appears.
class EventChannelsRewardSystem final : public System {
public:
    EventChannelsRewardSystem(GameWorld& game, EventRewards& rewards)
        : _rewards(rewards),
          _offered(game.Select(All<EventChannelId, GameEventDefinition>().None<GeneratedReward>())) {}

    void Execute() override {
        for (const Entity channel : _offered) {
            channel.Add<GeneratedReward>(_rewards.GenerateReward(channel));
        }
    }

private:
    EventRewards& _rewards;
    Group& _offered;
};

class EventChannelsDeactivateTimeoutSystem final : public System {
public:
    explicit EventChannelsDeactivateTimeoutSystem(GameWorld& game)
        : _over(game.Select(All<EventChannelId, ActiveEventTimeout>().None<Timer>())) {}

    void Execute() override {
        for (const Entity channel : _over) {
            channel.Set<ActiveEventTimeout>(false);
            channel.Set<GameEventCompleted>(true);
        }
    }

private:
    Group& _over;
};

// An event that was taken has no button any more; it ends with its effect.
class EventChannelsEndSystem final : public EventEndSystem {
public:
    explicit EventChannelsEndSystem(GameWorld& game)
        : EventEndSystem(game.Select(All<EventChannelId, GameEventCompleted, ActiveEvent>().None<Timer>())) {}
};

// Removes what an event gives, and the number of its farm, at the moment when the event ends.
class GameEventDefinitionCleanupSystem final : public System {
public:
    GameEventDefinitionCleanupSystem(Lifetime& scopeLife, GameWorld& game)
        : life(scopeLife), _ended(game.Select(All<EventChannelId>().None<ActiveEvent>())) {}

    Lifetime& life;

    void Initialise() override {
        _ended.added.Subscribe(life, [](const Change& change) {
            RemoveAll<GameEventDefinition, GeneratedReward, BuildingNumber>(change.entity);
        });
    }

private:
    Group& _ended;
};

}  // namespace gameevents

using namespace gameevents;

template<>
Type Describe<EventChannelsInitializeSystem>() {
    return Class<EventChannelsInitializeSystem>("GameEvents.EventChannelsInitializeSystem")
        .Needs<GameWorld, ChannelDefinitions>();
}
template<>
Type Describe<EventChannelsPauseSystem>() {
    return Class<EventChannelsPauseSystem>("GameEvents.EventChannelsPauseSystem")
        .Needs<GameWorld, states::GameStateMachine>();
}
template<>
Type Describe<EventChannelsUpdateSystem>() {
    return Class<EventChannelsUpdateSystem>("GameEvents.EventChannelsUpdateSystem")
        .Is<states::IInterruption>()
        .Needs<GameWorld, GameEventsController, economy::LevelsService, GameEventNews, IRandom>();
}
template<>
Type Describe<EventChannelsDeactivateActiveOfferSystem>() {
    return Class<EventChannelsDeactivateActiveOfferSystem>(
               "GameEvents.EventChannelsDeactivateActiveOfferSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<EventChannelsOfferUpdateSystem>() {
    return Class<EventChannelsOfferUpdateSystem>("GameEvents.EventChannelsOfferUpdateSystem")
        .Needs<GameWorld, GameEventsController, scene::BuildingResourceController>();
}
template<>
Type Describe<EventChannelsIntervalSystem>() {
    return Class<EventChannelsIntervalSystem>("GameEvents.EventChannelsIntervalSystem").Needs<GameWorld>();
}
template<>
Type Describe<GameEventDefinitionUpdateSystem>() {
    return Class<GameEventDefinitionUpdateSystem>("GameEvents.GameEventDefinitionUpdateSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<EventChannelChestViewFilterSystem>() {
    return Class<EventChannelChestViewFilterSystem>("GameEvents.EventChannelChestViewFilterSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<EventChannelsRewardSystem>() {
    return Class<EventChannelsRewardSystem>("GameEvents.EventChannelsRewardSystem")
        .Needs<GameWorld, EventRewards>();
}
template<>
Type Describe<EventChannelsDeactivateTimeoutSystem>() {
    return Class<EventChannelsDeactivateTimeoutSystem>("GameEvents.EventChannelsDeactivateTimeoutSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<EventChannelsEndSystem>() {
    return Class<EventChannelsEndSystem>("GameEvents.EventChannelsEndSystem").Needs<GameWorld>();
}
template<>
Type Describe<GameEventDefinitionCleanupSystem>() {
    return Class<GameEventDefinitionCleanupSystem>("GameEvents.GameEventDefinitionCleanupSystem")
        .Needs<Lifetime, GameWorld>();
}
