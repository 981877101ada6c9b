#include "events/EnterSimpleRatingEventGameState.h"

#include "chests/ChestInfoGameState.h"
#include "definitions/Managers.h"
#include "definitions/Rewards.h"
#include "definitions/ThematicEvents.h"
#include "engine/core/EnumName.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "events/CurrentEvent.h"
#include "events/EnterSimpleRatingEventView.h"
#include "events/EventColors.h"
#include "events/EventIntroduction.h"
#include "events/EventJourney.h"
#include "events/EventTexts.h"
#include "events/RankRewards.h"
#include "events/RankSimpleRatingEventGameState.h"
#include "events/RewardsLeaderboardWindowState.h"
#include "events/SimpleEventRewardItemView.h"
#include "foundation/TimeCheatPrevention.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace events {

using namespace definitions;
using State = world::ThematicEventStateType;

namespace {

bool HasColors(const std::string& eventId) {
    const auto type = ToEnum<ContentFilterType>(eventId);
    return type && *type >= ContentFilterType::Mistvale;
}

}  // namespace

EnterSimpleRatingEventGameState::EnterSimpleRatingEventGameState(
    const world::GameWorld& game, const CurrentEvent& event, EventIntroduction& introduction,
    EventJourney& journey, shell::ViewContainer<EnterSimpleRatingEventView> view,
    shell::IAssetProvider& assets, const Localisation& texts,
    const foundation::TimeCheatPrevention& trustedClock, Later<states::GameStateMachine> screens)
    : _game(game),
      _event(event),
      _introduction(introduction),
      _journey(journey),
      _view(view),
      _assets(assets),
      _texts(texts),
      _trustedClock(trustedClock),
      _screens(screens) {}

void EnterSimpleRatingEventGameState::OnEnter() {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->startEventClicked.Subscribe(Visit(), [this] { _journey.StartEvent(); });
    _view->showRewardsClicked.Subscribe(Visit(), [this] {
        _screens->Enter<RankSimpleRatingEventGameState>(RewardsLeaderboardWindowState::Rewards);
    });
}

void EnterSimpleRatingEventGameState::OnShowWindow(bool isGoingBack) {
    _introduction.WindowShown();
    Fill();
    Update();
    _view->Show(isGoingBack);
}

void EnterSimpleRatingEventGameState::OnCloseWindow() { _view->Hide(); }
void EnterSimpleRatingEventGameState::GoBack() { _screens->GoBackFrom(*this); }

void EnterSimpleRatingEventGameState::Update() {
    SetStartButton();
    SetTimer();
}

void EnterSimpleRatingEventGameState::Fill() {
    const ThematicEventModel* event = _event.Model();
    if (!event) {
        return;
    }
    if (event->eventBackground.empty()) {
        LogError("Background image name '' null or empty. Please add background image name in configs.");
    } else {
        _view->SetBgImage(_assets.Picture(event->eventBackground));
    }
    if (HasColors(event->id)) {
        _view->SetCurrentEventColor(ColorOf(event->eventColorBackground), ColorOf(event->eventColorGradient));
    }
    _view->SetEventLabel(event->termHeader, event->termDescription);
    FillRewards();
}

// Shows the rewards of the highest ranks.
void EnterSimpleRatingEventGameState::FillRewards() {
    const auto ranks = RanksWithReward(_event.Ranks());
    const auto& places = _view->RewardItemViews();
    const std::size_t shown = std::min(ranks.size(), places.size());
    for (std::size_t i = 0; i < places.size(); ++i) {
        SimpleEventRewardItemView& place = *places[i];
        place.Owner().SetActive(i < shown);
        if (i < shown) {
            const ThematicEventsRankModel& rank = *ranks[ranks.size() - shown + i];
            place.Init(rank.rankId, rank.reward);
            place.SetRewardIcon(_assets.Picture(PictureNameOf(*rank.reward)));
            place.onClickBtnInfoChest = [this](const Reward& reward) {
                _screens->Enter<chests::ChestInfoGameState>(
                    std::dynamic_pointer_cast<const ChestReward>(reward));
            };
        }
    }
}

// The button is grey until the event has begun and the player has reached the town that the data asks for.
// Players who are already inside continue there.
void EnterSimpleRatingEventGameState::SetStartButton() {
    const int town = _event.OpensInTown();
    const std::string text =
        town > 0 ? _texts.Translate("Window/Main/Button/ThematicEvent/RequiredLevel", {std::to_string(town)})
                 : _texts.Translate(_game.Has<world::UseEventPieCurrency>()
                                        ? "Events/MV/EnterEvent/Button/Continue"
                                        : "Events/MV/EnterEvent/Button/Enter");
    _view->SetStartButton(text, town == 0 && _event.Is(State::Started));
}

void EnterSimpleRatingEventGameState::SetTimer() {
    const auto* event = _event.Get();
    const auto timer = event ? TimerOf(*event, _trustedClock.GetDateTimeUTC(), _texts) : std::nullopt;
    if (timer) {
        _view->SetTimer(timer->text, timer->value);
    } else {
        _view->EnableTimer(false);
    }
}

}  // namespace events

template<>
Type Describe<events::EnterSimpleRatingEventGameState>() {
    using namespace events;
    return Class<EnterSimpleRatingEventGameState>("Events.EnterSimpleRatingEventGameState")
        .Needs<world::GameWorld, CurrentEvent, EventIntroduction, EventJourney,
               shell::ViewContainer<EnterSimpleRatingEventView>, shell::IAssetProvider, Localisation,
               foundation::TimeCheatPrevention, Later<states::GameStateMachine>>();
}
