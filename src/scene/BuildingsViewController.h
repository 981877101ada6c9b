#pragma once

#include "definitions/Buildings.h"
#include "engine/entity/Entity.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Group;
class Sounds;

namespace definitions {
struct ManagerModel;
}
namespace economy {
class LevelsService;
}
namespace shell {
class IAssetProvider;
}
namespace world {
class GameWorld;
class VisualsWorld;
}  // namespace world

namespace scene {

class BuildingResourceController;
class WagonView;
struct Prefab;

// Connects the buildings of the rules with their views: it brings the views into the visuals world, and tells
// all parts of a building what happens to it.
class BuildingsViewController {
public:
    BuildingsViewController(shell::IAssetProvider& assets, economy::LevelsService& levels,
                            world::GameWorld& game, world::VisualsWorld& visuals,
                            BuildingResourceController& resources, Sounds& sounds);

    static std::string GetViewName(std::string_view shortViewName, definitions::BuildingSkinType skin);
    static std::string GetIconViewName(std::string_view shortViewName);

    // In the look of the season. Null, and logged, when there is none.
    std::shared_ptr<const Prefab> LoadBuildingPrefab(std::string_view viewName,
                                                     std::optional<definitions::BuildingSkinType> skin = {});

    void OnVisualBuildingSpawned(Entity building);
    void OnVisualWagonSpawned(const WagonView& wagon);

    void SetBuildingVisibility(Entity building, bool isVisible, bool isConstructed);
    void UpdateUpgradeLevelView(Entity building);
    void UpdateAccumulatedView(Entity building);
    void UpdateWagonAccumulatedView(Entity wagon);
    void UpdateAnimalsUpgradeView(Entity building, bool isUpgraded);

    void OnProductionReady(Entity building);
    void OnReadyProductionRemoved(Entity building);
    void UpdateProductionAnim(Entity building);  // it plays during the pause before a cycle
    void OnProductionAnimStop(Entity building);
    void OnTrainStart(Entity building, float timerCurrent);

    std::vector<Entity> GetEatingAnimators(int buildingNumber) const;

    // The name of a picture of the building, for windows.
    std::string GetBuildingImage(const definitions::BaseBuildingModel& model);
    std::string GetBuildingImage(const definitions::ManagerModel& model);

private:
    static std::vector<Entity> SelectForBuilding(const Group& group, Entity building);
    void UpdateResourceView(Entity building);
    void UpdateWagonUpgradeState(bool isUpgraded);
    std::string GetBuildingImage(std::string viewName);

    shell::IAssetProvider& _assets;
    economy::LevelsService& _levels;
    world::GameWorld& _game;
    world::VisualsWorld& _visuals;
    BuildingResourceController& _resources;
    Sounds& _sounds;

    const Group& _buildingUpgrades;
    const Group& _productionStateAnims;
    const Group& _trainAnims;
    const Group& _productionAnims;
    const Group& _accumulatedViews;
    const Group& _animalsUpgrades;
    const Group& _eatingAnims;
    const Group& _ruinedBuildingViews;
    const Group& _wagonAccumulateViews;
    const Group& _wagonUpgradeViews;
};

}  // namespace scene
