#include "events/FinalRewardRatingEventGameState.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Graphic.h"
#include "events/CurrentEvent.h"
#include "events/EventColors.h"
#include "events/EventReturn.h"
#include "events/EventTexts.h"
#include "events/FinalRewardSimpleRatingEventView.h"
#include "events/LateQuests.h"
#include "events/SimpleEventRewardItemView.h"
#include "shell/IAssetProvider.h"

#include <algorithm>
#include <ranges>

namespace events {

namespace {

constexpr double nextTaken = .06;  // seconds between one line and the next
constexpr double allBegun = .5;    // seconds for all lines at most: the end of a long list is out of sight
constexpr double lastTaken = .55;  // seconds from the last line until the rewards are given

}  // namespace

void FinalRewardRatingEventGameState::OnEnter() {
    if (const definitions::ThematicEventModel* event = _event.Model()) {
        _view->SetEventColorView(ColorOf(event->eventColorBackground), ColorOf(event->eventScrollGradient));
    }
    _late.Collect();
    _view->RemoveRewardItemViews();
    const std::vector<EventPrizes::Prize> prizes = _prizes.GetAllCurrentEventRewards();
    for (const EventPrizes::Prize& prize : prizes | std::views::reverse) {
        Add(prize);
    }
    _view->SetClaimable(true);
    _view->claimClicked.Subscribe(Visit(), [this] { Claim(); });
    _view->Show();
}

void FinalRewardRatingEventGameState::OnExit() { _view->Hide(); }

void FinalRewardRatingEventGameState::Add(const EventPrizes::Prize& prize) {
    SimpleEventRewardItemView& row = _view->CreateSimpleEventRewardItemView(_views);
    row.Init(prize.group ? TitleOf(*prize.group, _texts)
                         : _texts.Translate("Events/MV/Ranks/RankNumber", {std::to_string(prize.rank)}),
             *prize.reward);
    row.SetRewardIcon(_assets.Picture(PictureNameOf(*prize.reward)));
    if (prize.group) {
        row.Owner().GetGraphic()->SetPicture("ui-card-gold");
    }
}

// Takes one line after another out of the list. Nothing is given until the last is gone.
Promise<> FinalRewardRatingEventGameState::Claim() {
    _view->SetClaimable(false);
    const auto& rows = _view->RewardItemViews();
    const double pause = std::min(nextTaken, allBegun / static_cast<double>(rows.size()));
    for (const Ref<SimpleEventRewardItemView>& row : rows) {
        row->Owner().Require<Animator>().PlayClip("take");
        co_await _clock.Game(pause);
    }
    co_await _clock.Game(lastTaken);
    _return.ClaimReward();
}

}  // namespace events

template<>
Type Describe<events::FinalRewardRatingEventGameState>() {
    using namespace events;
    return Class<FinalRewardRatingEventGameState>("Events.FinalRewardRatingEventGameState")
        .Needs<CurrentEvent, LateQuests, EventPrizes, EventReturn,
               shell::ViewContainer<FinalRewardSimpleRatingEventView>, shell::IAssetProvider, Localisation,
               Views, Clock>();
}
