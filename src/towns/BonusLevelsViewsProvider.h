#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Needs.h"

#include <string>
#include <vector>

namespace chests {
class ChestForecast;
}

namespace definitions {
enum class ManagerCardType;
struct LevelModel;
}  // namespace definitions

namespace scene {
class BuildingResourceController;
}

namespace shell {
class IAssetProvider;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace towns {

class BonusLevelsController;
struct SureReward;

// A row in a list of rewards. The pictures come from the art kit.
struct RewardItemViewModel {
    std::string count;
    std::string picture;
    std::string background;
    std::string slot;  // the background where there is little room
    bool isManagerCard = false;
    std::string titleTerm;
    int orderPriority = 0;    // lowest first
    Callback<void()> action;  // shows what is inside a chest; empty for other rewards
};

// Pictures and rewards of bonus levels, for the windows that show them.
class BonusLevelsViewsProvider {
public:
    BonusLevelsViewsProvider(world::GameWorld& game, shell::IAssetProvider& assets,
                             Later<states::GameStateMachine> screens, const BonusLevelsController& levels,
                             const scene::BuildingResourceController& goods,
                             const chests::ChestForecast& forecast)
        : _game(game),
          _assets(assets),
          _screens(screens),
          _levels(levels),
          _goods(goods),
          _forecast(forecast) {}

    // The rewards that the level is still sure to bring. "13+" means that chests may hold more.
    std::vector<RewardItemViewModel> GetRewardViews(const definitions::LevelModel& level) const;

    // The rewards for completing the level.
    std::vector<RewardItemViewModel> GetCompletedRewardViews(const definitions::LevelModel& level) const;

    std::string GetSeasonStamp(const definitions::LevelModel& level) const;
    std::string GetResourceIcon(const definitions::LevelModel& level) const;  // "" without goods of its own
    std::string GetBanner(const definitions::LevelModel& level) const;        // who asks for help

private:
    RewardItemViewModel MakeView(const SureReward& reward, int town) const;
    void SetCards(RewardItemViewModel& view, definitions::ManagerCardType type,
                  const std::string& icon) const;  // of one manager, or of any

    world::GameWorld& _game;
    shell::IAssetProvider& _assets;
    Later<states::GameStateMachine> _screens;
    const BonusLevelsController& _levels;
    const scene::BuildingResourceController& _goods;
    const chests::ChestForecast& _forecast;
};

}  // namespace towns
