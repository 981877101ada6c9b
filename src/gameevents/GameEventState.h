#pragma once

#include "definitions/GameEvents.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Needs.h"
#include "states/IGameState.h"

class Localisation;

namespace economy {
class IFinanceProcessor;
}
namespace offers {
class NoAdsOfferController;
}
namespace states {
class GameStateMachine;
}
namespace ui {
enum class Payment;
}
namespace world {
class EcsWorlds;
class GameWorld;
}  // namespace world

namespace gameevents {

class EventRewards;
class MonetizationEventView;
struct GameEventNews;

// What the windows of all events work with.
class EventTools {
public:
    world::EcsWorlds& worlds;
    world::GameWorld& game;
    economy::IFinanceProcessor& finance;
    economy::IPurchaseTracker& purchases;
    offers::NoAdsOfferController& noAds;
    EventRewards& rewards;
    GameEventNews& news;
    const Localisation& texts;
    states::IGameStateHistoryController& history;

    EventTools(world::EcsWorlds& allWorlds, world::GameWorld& gameWorld, economy::IFinanceProcessor& prices,
               economy::IPurchaseTracker& tracker, offers::NoAdsOfferController& noAdsOffers,
               EventRewards& eventRewards, GameEventNews& eventNews, const Localisation& allTexts,
               states::IGameStateHistoryController& screens)
        : worlds(allWorlds),
          game(gameWorld),
          finance(prices),
          purchases(tracker),
          noAds(noAdsOffers),
          rewards(eventRewards),
          news(eventNews),
          texts(allTexts),
          history(screens) {}

    void TellRewardGet(const definitions::GameEventModel& event) const;
};

// An event as its window showed it. A purchase keeps a copy, because the player can be anywhere by the time
// the payment is through.
struct OfferedEvent {
    Entity channel;
    std::string channelId;
    const definitions::GameEventModel* model = nullptr;
    definitions::Reward reward;  // null for events that only have an effect
    int turn = 0;                // which of the event's rewards that is
    int buildingNumber = definitions::noBuildingNumber;
    std::string icon;  // of its button
};

// The player looks at a boost or a gift: takes it for a video or for gems, or closes it and lets it pass.
class GameEventState : public states::IGameState,
                       public shell::IPayloadedState<Entity> {  // the channel
public:
    void OnEnter(Entity channel) final;
    void OnExit() final;

    std::string AdsId() const;  // empty while nothing is shown

protected:
    explicit GameEventState(EventTools& eventTools) : tools(eventTools) {}

    // Null when there is nothing to show. The event is then skipped.
    virtual MonetizationEventView* Fill(const OfferedEvent& event) = 0;

    // Gives what the event promises, except for the reward in `Bought`. Returns how many seconds it lasts.
    virtual float Apply(const OfferedEvent& event) = 0;
    virtual definitions::Reward Bought(const OfferedEvent&) const { return nullptr; }
    virtual std::string AnalyticsName(const OfferedEvent& event) const = 0;

    EventTools& tools;

private:
    static bool IsOnOffer(const OfferedEvent& event);
    static void StopDisplaying(Entity channel);

    void GoBack();
    void Bind();
    void UpdateButtons();
    Promise<economy::Deal> Take(ui::Payment payment);
    void Mark(const OfferedEvent& event, float seconds);

    OfferedEvent _event;
    definitions::Price _video;
    MonetizationEventView* _view = nullptr;  // during a visit
};

// Opens the window of the event that a channel offers.
void OpenEvent(states::GameStateMachine& screens, Entity channel);

}  // namespace gameevents
