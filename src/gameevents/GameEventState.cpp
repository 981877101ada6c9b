#include "gameevents/GameEventState.h"

#include "economy/IFinanceProcessor.h"
#include "engine/core/Log.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Localisation.h"
#include "gameevents/EventRewards.h"
#include "gameevents/GameEventNews.h"
#include "gameevents/GameEventsController.h"
#include "gameevents/MonetizationEventView.h"
#include "offers/NoAdsOfferController.h"
#include "states/GameStateMachine.h"
#include "ui/PaymentButtons.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

namespace gameevents {

using namespace world;
using economy::Deal;
using ui::Payment;

void EventTools::TellRewardGet(const definitions::GameEventModel& event) const {
    worlds.news.rewardGet.Raise(game.Has<NoAdsPurchased>(), GetOfferAdsId(event));
}

void GameEventState::OnEnter(Entity channel) {
    _event = {};
    const auto* model = channel.Try<GameEventDefinition>();
    if (model && channel.Has<GeneratedReward>()) {
        _event = {.channel = channel,
                  .channelId = channel.Get<EventChannelId>().value,
                  .model = model->model,
                  .reward = channel.Get<GeneratedReward>().value,
                  .turn = tools.rewards.GetAccumulatedBonusCount(channel),
                  .buildingNumber = ValueOf<BuildingNumber>(channel, definitions::noBuildingNumber),
                  .icon = channel.Has<Offer>() ? channel.Get<Offer>().viewName : model->model->offerViewName};
    }
    const bool isOffered = IsOnOffer(_event);  // not when the player comes back after taking it
    _view = isOffered ? Fill(_event) : nullptr;
    if (_view) {
        Bind();
        _view->Show();
        return;
    }
    if (isOffered) {
        LogWarning("There is nothing to show for the event " + _event.model->ToString());
    }
    GoBack();
}

void GameEventState::OnExit() {
    if (_view) {
        _view->Hide();
    }
    _view = nullptr;
    _event = {};
}

void GameEventState::GoBack() {
    if (IsOnOffer(_event)) {
        StopDisplaying(_event.channel);
    }
    tools.history.GoBackFrom(*this);
}

std::string GameEventState::AdsId() const { return _event.model ? GetOfferAdsId(*_event.model) : ""; }

bool GameEventState::IsOnOffer(const OfferedEvent& event) {
    const auto* active = event.channel.Try<ActiveEvent>();
    return event.model && active && active->value == event.model->id &&
           event.channel.Has<ActiveEventTimeout>();
}

void GameEventState::StopDisplaying(Entity channel) {
    channel.Set<ActiveEventTimeout>(false);
    channel.Set<GameEventCompleted>(true);
    if (channel.Has<Timer>()) {
        channel.Remove<Timer>();
    }
}

void GameEventState::Bind() {
    _video = std::make_shared<definitions::RewardedVideoPrice>(AdsId());
    _view->ShowAnotherPrice(tools.finance.GetLabel(_event.model->anotherPrice));
    tools.noAds.ShowAndSetOfferIfAvailable(Visit(), _view->NoAdsProposalOffer());
    UpdateButtons();
    tools.finance.SubscribeEnoughChanged(Visit(), _video, [this](bool) { UpdateButtons(); });
    tools.game.Select<NoAdsPurchased>().added.Subscribe(Visit(), [this](const Change&) { UpdateButtons(); });
    // A boost may end while the player looks at what the farm would earn.
    tools.game.Select<ProductionConfig>().updated.Subscribe(Visit(), [this](const Change& change) {
        if (ValueOf<BuildingNumber>(change.entity) == _event.buildingNumber) {
            Fill(_event);
        }
    });
    _view->clickClose.Subscribe(Visit(), [this] { GoBack(); });
    _view->Buttons().clicked.Subscribe(Visit(),
                                       OneAtATime([this](Payment payment) { return Take(payment); }));
}

void GameEventState::UpdateButtons() {
    _view->Buttons().SetAvailableAds(tools.finance.IsEnough(_video));
    _view->Buttons().Show(tools.game.Has<NoAdsPurchased>(), CanPayWithVideos(tools.game));
}

// The player gets the event after the video or the payment. The window closes at once: what the event brings
// is shown on the farm.
Promise<Deal> GameEventState::Take(Payment payment) {
    const auto give = [this, event = _event] {
        Mark(event, Apply(event));
        tools.history.GoBackFrom(*this);
    };
    return tools.purchases.Buy({.prices = {payment == Payment::Video ? _video : _event.model->anotherPrice},
                                .reward = Bought(_event),
                                .give = give,
                                .analyticsParamName = AnalyticsName(_event)});
}

// The channel may offer something else by now.
void GameEventState::Mark(const OfferedEvent& event, float seconds) {
    tools.rewards.RecordGameEvent(event.channelId, *event.model);
    if (!IsOnOffer(event)) {
        return;
    }
    StopDisplaying(event.channel);
    event.channel.Set<GameEventHasBeenApplied>(true);
    event.channel.Set<AppliedEvent>(true);
    if (seconds > 0) {
        event.channel.Add<Timer>(seconds, seconds);
    }
}

class BuildingDurationConstEventGameState;
class BuildingDurationMultiplierEventGameState;
class BuildingProductionIncreaseEventGameState;
class FarmBuildingProductionIncreaseEventGameState;
class IncreaseBuildingLevelToStepEventGameState;
class ManagerCardEventGameState;
class RewardEventGameState;

void OpenEvent(states::GameStateMachine& screens, Entity channel) {
    using namespace definitions;
    struct Window {
        const std::type_info& event;
        const Type& state;
    };
    static const Window windows[] = {
        {typeid(BuildingDurationConstEventModel), TypeOf<BuildingDurationConstEventGameState>()},
        {typeid(BuildingDurationDecreaseEventModel), TypeOf<BuildingDurationMultiplierEventGameState>()},
        {typeid(BuildingTypeProductionIncreaseEventModel),
         TypeOf<BuildingProductionIncreaseEventGameState>()},
        {typeid(FarmBuildingProductionIncreaseEventModel),
         TypeOf<FarmBuildingProductionIncreaseEventGameState>()},
        {typeid(IncreaseBuildingLevelToStepEventModel), TypeOf<IncreaseBuildingLevelToStepEventGameState>()},
        {typeid(ManagerCardEventModel), TypeOf<ManagerCardEventGameState>()},
        {typeid(RewardEventModel), TypeOf<RewardEventGameState>()},
    };
    const auto* offered = channel.Try<GameEventDefinition>();
    for (const Window& window : windows) {
        if (offered && window.event == typeid(*offered->model)) {
            screens.Enter(window.state, channel);
            return;
        }
    }
}

}  // namespace gameevents

template<>
Type Describe<gameevents::EventTools>() {
    using namespace gameevents;
    return Class<EventTools>("GameEvents.EventTools")
        .Needs<EcsWorlds, GameWorld, economy::IFinanceProcessor, economy::IPurchaseTracker,
               offers::NoAdsOfferController, EventRewards, GameEventNews, Localisation,
               states::IGameStateHistoryController>();
}
