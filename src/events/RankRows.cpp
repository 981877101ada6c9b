#include "events/RankRows.h"

#include "chests/ChestInfoGameState.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "definitions/ThematicEvents.h"
#include "events/CurrentEvent.h"
#include "events/RankRewards.h"
#include "events/RankSimpleRatingEventView.h"
#include "events/SimpleEventRankItemView.h"
#include "events/SimpleEventRewardItemView.h"
#include "foundation/ObjectPool.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "towns/CampaignService.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <ranges>

using namespace definitions;

namespace events {

void RankRows::ShowRanks(int reached) {
    Object& rows = _view->RewardRoot();
    _pool.Clear(rows);
    for (const ThematicEventsRankModel* rank : RanksWithReward(_event.Ranks())) {
        auto& row = _pool.Spawn<SimpleEventRewardItemView>("SimpleEventRewardItem", rows);
        row.Init(rank->rankId, rank->reward);
        row.SetRewardIcon(PictureOf(*rank->reward));
        row.SetReached(reached-- > 0);
        row.onClickBtnInfoChest = [this](const Reward& reward) { LookInto(reward); };
    }
}

void RankRows::ShowGroups() {
    Object& rows = _view->TierRoot();
    _pool.Clear(rows);
    _groups.clear();
    for (const ThematicEventsLeaderboardTierModel& tier : _event.Tiers() | std::views::reverse) {
        auto& row = _pool.Spawn<SimpleEventRankItemView>("SimpleEventRankItem", rows);
        row.Init(tier);
        row.SetIcon(tier.reward ? PictureOf(*tier.reward) : "");
        row.onClickBtnInfoChest = [this](const Reward& reward) { LookInto(reward); };
        _groups.emplace_back(row);
    }
}

void RankRows::MarkGroup(std::size_t tier) {
    for (std::size_t i = 0; i < _groups.size(); ++i) {
        _groups[i]->SetColor(_groups.size() - 1 - i == tier);
    }
}

std::string RankRows::PictureOf(const IReward& reward) const {
    return _assets.Picture(PictureNameOf(reward));
}

// Prizes come when the event is over. By then a chest no longer holds managers of the event's town.
void RankRows::LookInto(const Reward& chest) const {
    const bool isInTown = _game.Has<world::UseEventPieCurrency>();
    _screens->Enter<chests::ChestInfoGameState>(
        chests::ChestOfTown{std::dynamic_pointer_cast<const ChestReward>(chest),
                            isInTown ? _campaign.CampaignLevel().id : world::ValueOf<world::LevelId>(_game)});
}

}  // namespace events

template<>
Type Describe<events::RankRows>() {
    using namespace events;
    return Class<RankRows>("Events.RankRows")
        .Needs<shell::ViewContainer<RankSimpleRatingEventView>, CurrentEvent, world::GameWorld,
               towns::CampaignService, shell::IAssetProvider, foundation::ObjectPool,
               Later<states::GameStateMachine>>();
}
