#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"

#include <string>
#include <vector>

namespace foundation {
class ObjectPool;
}
namespace shell {
class IAssetProvider;
}
namespace states {
class GameStateMachine;
}
namespace towns {
class CampaignService;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class RankSimpleRatingEventView;
class SimpleEventRankItemView;

// The two lists in the window of ranks: what each rank brings, and what each group.
class RankRows {
public:
    RankRows(shell::ViewContainer<RankSimpleRatingEventView> view, const CurrentEvent& event,
             const world::GameWorld& game, const towns::CampaignService& campaign,
             shell::IAssetProvider& assets, foundation::ObjectPool& pool,
             Later<states::GameStateMachine> screens)
        : _view(view),
          _event(event),
          _game(game),
          _campaign(campaign),
          _assets(assets),
          _pool(pool),
          _screens(screens) {}

    void ShowRanks(int reached);  // how many ranks with a reward the player has reached
    void ShowGroups();
    void MarkGroup(std::size_t tier);  // the player's own, by its place in the data

    std::string PictureOf(const definitions::IReward& reward) const;

private:
    void LookInto(const definitions::Reward& chest) const;

    shell::ViewContainer<RankSimpleRatingEventView> _view;
    const CurrentEvent& _event;
    const world::GameWorld& _game;
    const towns::CampaignService& _campaign;
    shell::IAssetProvider& _assets;
    foundation::ObjectPool& _pool;
    Later<states::GameStateMachine> _screens;
    std::vector<Ref<SimpleEventRankItemView>> _groups;  // the best first
};

}  // namespace events
