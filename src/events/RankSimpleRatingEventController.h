#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"

#include <vector>

class Localisation;
class Loop;
class Views;

namespace foundation {
class ObjectPool;
class TimeCheatPrevention;
}  // namespace foundation
namespace shell {
class IAssetProvider;
}
namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class EventPrizes;
class RankSimpleRatingEventView;
class SimpleEventRankItemView;
enum class RewardsLeaderboardWindowState;

// Fills the window of ranks and groups.
class RankSimpleRatingEventController {
public:
    RankSimpleRatingEventController(shell::ViewContainer<RankSimpleRatingEventView> view,
                                    const CurrentEvent& event, const EventPrizes& prizes,
                                    const world::GameWorld& game,
                                    const foundation::TimeCheatPrevention& trustedClock,
                                    const Localisation& texts, shell::IAssetProvider& assets, Views& views,
                                    foundation::ObjectPool& pool, Loop& loop,
                                    Later<states::GameStateMachine> screens);

    void Initialize();
    void Open(RewardsLeaderboardWindowState tab);  // at the player's own rank
    void ShowTab(RewardsLeaderboardWindowState tab);
    void UpdateTimer();

private:
    bool IsEntered() const;
    int RankNow() const;
    int NextRank() const;

    void AddRanks();
    void AddGroups();
    void ShowRank();
    void SetQuestsProgress();
    void ShowPlace();

    std::string PictureOf(const definitions::Reward& reward) const;
    void LookInto(const definitions::Reward& chest) const;

    shell::ViewContainer<RankSimpleRatingEventView> _view;
    const CurrentEvent& _event;
    const EventPrizes& _prizes;
    const world::GameWorld& _game;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Localisation& _texts;
    shell::IAssetProvider& _assets;
    Views& _views;
    foundation::ObjectPool& _pool;
    Loop& _loop;
    Later<states::GameStateMachine> _screens;
    std::vector<Ref<SimpleEventRankItemView>> _groups;  // the best first
};

}  // namespace events
