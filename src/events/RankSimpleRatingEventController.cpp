#include "events/RankSimpleRatingEventController.h"

#include "definitions/ThematicEvents.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Loop.h"
#include "events/CurrentEvent.h"
#include "events/EventPrizes.h"
#include "events/EventTexts.h"
#include "events/RankProgress.h"
#include "events/RankRows.h"
#include "events/RankSimpleRatingEventView.h"
#include "events/RewardsLeaderboardWindowState.h"
#include "events/ThematicEventsLeaderboardController.h"
#include "foundation/TimeCheatPrevention.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace events {

using namespace definitions;

void RankSimpleRatingEventController::Initialize() {
    _rows.ShowRanks(IsEntered() ? _event.Rank().currentRank : 0);
    _rows.ShowGroups();
    ShowRank();
    UpdateTimer();
}

bool RankSimpleRatingEventController::IsEntered() const { return _event.Get() && _event.Get()->isVisited; }

// How many quests the player still needs for the next rank, and what that brings.
void RankSimpleRatingEventController::ShowRank() {
    if (_event.HasHighestRank()) {
        _view->SetHighestRank(_event.RankShown(), _texts.Translate("Events/MV/Ranks/Highest"));
    } else if (const ThematicEventsRankModel* next = _event.NextRank()) {
        _view->SetRank(_event.RankShown(),
                       _texts.Translate("Events/MV/Ranks/RankNumber", {std::to_string(next->rankId)}));
        _view->SetNextRewardIcon(next->reward ? _rows.PictureOf(*next->reward) : "");
        _view->SetCompletedQuestsCount(_event.Rank().rankQuestsCompletedCount, next->questsCount, _views);
    }
}

void RankSimpleRatingEventController::Open(RewardsLeaderboardWindowState tab) {
    ShowTab(tab);
    _loop.Layout();
    _view->ShowRankRow(static_cast<std::size_t>(std::max(0, _event.Rank().currentRank - 1)));
}

void RankSimpleRatingEventController::ShowTab(RewardsLeaderboardWindowState tab) {
    if (tab == RewardsLeaderboardWindowState::Leaderboard) {
        ShowPlace();
        _view->SwapWindowType(RankTypeState::Rank, IsEntered());
    } else {
        _view->SwapWindowType(RankTypeState::Reward, IsEntered());
    }
}

// The player's place on the leaderboard, and the points missing for a better one.
void RankSimpleRatingEventController::ShowPlace() {
    const auto place = IsEntered() ? _prizes.PlaceNow() : std::nullopt;
    _view->Place().SetBarFillActive(place.has_value());
    if (!place) {
        return;
    }
    const auto tiers = _event.Tiers();
    const auto own = std::ranges::find(tiers, place->tierId, &ThematicEventsLeaderboardTierModel::tierId);
    const auto below = own - tiers.begin();
    const float inGroup =
        (own->tierPercentMax - place->percent) / (own->tierPercentMax - own->tierPercentMin);
    _view->Place().SetFillPosition((static_cast<float>(below) + inGroup) / static_cast<float>(tiers.size()));
    _view->Place().SetRankPercent(place->percent);
    _view->SetTierInfo(TitleOf(*own, _texts), own + 1 == tiers.end());
    _view->SetScore(world::ValueOf<world::ThematicEventScore>(_game), place->nextTierScore);
    _rows.MarkGroup(static_cast<std::size_t>(below));
}

void RankSimpleRatingEventController::UpdateTimer() {
    const auto* event = _event.Get();
    const auto timer = event ? TimerOf(*event, _trustedClock.GetDateTimeUTC(), _texts) : std::nullopt;
    _view->SetOver(!timer);
    if (timer) {
        _view->SetTimer(timer->text, timer->value);
    }
}

}  // namespace events

template<>
Type Describe<events::RankSimpleRatingEventController>() {
    using namespace events;
    return Class<RankSimpleRatingEventController>("Events.RankSimpleRatingEventController")
        .Needs<shell::ViewContainer<RankSimpleRatingEventView>, RankRows, CurrentEvent, EventPrizes,
               world::GameWorld, foundation::TimeCheatPrevention, Localisation, Views, Loop>();
}
