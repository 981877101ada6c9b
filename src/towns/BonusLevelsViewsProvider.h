#pragma once

#include "definitions/Rewards.h"
#include "engine/core/Callback.h"
#include "engine/core/Needs.h"

#include <string>
#include <vector>

class IRandom;

namespace definitions {
struct LevelModel;
}

namespace scene {
class BuildingResourceController;
}

namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

struct SureReward;
namespace towns {

class BonusLevelsController;

// A row in a list of rewards. Pictures are those of the kit.
struct RewardItemViewModel {
    std::string count;
    std::string picture;
    std::string background;
    std::string slot;  // the background where it is small
    bool isManagerCard = false;
    std::string titleTerm;
    int orderPriority = 0;    // the least first
    Callback<void()> action;  // looks into a chest; none for the others
};

// What the windows of the bonus levels show of a level.
class BonusLevelsViewsProvider {
public:
    BonusLevelsViewsProvider(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                             shell::IAssetProvider& assets, Later<states::GameStateMachine> screens,
                             IRandom& random, const BonusLevelsController& levels,
                             const scene::BuildingResourceController& goods)
        : _game(game),
          _definitions(definitions),
          _assets(assets),
          _screens(screens),
          _random(random),
          _levels(levels),
          _goods(goods) {}

    // All that it can bring. Equal rewards share a row, but each chest has its own. What hides in chests
    // without collection cards is drawn for this list.
    std::vector<RewardItemViewModel> GetRewardViews(const definitions::LevelModel& level) const;

    // What its completion brings above all.
    RewardItemViewModel GetCompletedRewardView(const definitions::LevelModel& level) const;

    std::string GetSeasonStamp(const definitions::LevelModel& level) const;
    std::string GetResourceIcon(const definitions::LevelModel& level) const;  // "" without goods of its own
    std::string GetBanner(const definitions::LevelModel& level) const;        // who asks for help

private:
    RewardItemViewModel MakeView(const definitions::Reward& reward) const;
    void FillManager(RewardItemViewModel& view, const definitions::ManagersCardReward& cards) const;

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    shell::IAssetProvider& _assets;
    Later<states::GameStateMachine> _screens;
    IRandom& _random;
    const BonusLevelsController& _levels;
    const scene::BuildingResourceController& _goods;
};

}  // namespace towns
