#include "scene/BuildingsViewController.h"

#include "definitions/Managers.h"
#include "economy/BuildingParamController.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Sounds.h"
#include "scene/BuildingResourceController.h"
#include "scene/BuildingView.h"
#include "scene/EcsSceneObject.h"
#include "scene/Fullness.h"
#include "scene/Prefab.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/ProductionProgressView.h"
#include "scene/TrainViewController.h"
#include "scene/VisualsExtensions.h"
#include "scene/WagonView.h"
#include "shell/IAssetProvider.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/Visuals.h"

using namespace definitions;
using world::BuildingRef;
using world::StockOf;
using world::WagonRef;

namespace scene {

namespace {

double RoomOf(Entity building) {
    if (const world::BarnBuilding* barn = building.Try<world::BarnBuilding>()) {
        return barn->production;
    }
    const world::TrainBuilding* train = building.Try<world::TrainBuilding>();
    return train ? train->production : 0;
}

std::vector<Entity> PartsOf(const Group& group, int buildingNumber) {
    std::vector<Entity> parts;
    for (const Entity entity : group) {
        if (entity.Get<BuildingRef>().buildingNumber == buildingNumber) {
            parts.push_back(entity);
        }
    }
    return parts;
}

// Leaves out hidden parts: they needn't move.
template<class Part, class Entities, class F>
void TellActive(const Entities& parts, const F& tell) {
    for (const Entity entity : parts) {
        if (IsActive(entity)) {
            tell(entity.Get<Part>());
        }
    }
}

// Which look of a farm belongs to its level, counted from 1.
int LookOfLevel(const BaseBuildingModel& model, int level) {
    const BuildingStepSpec* step = economy::BuildingParamController::GetStepSpec(model, level);
    return step ? static_cast<int>(step - model.stepSpecs.data()) + 1 : 0;
}

}  // namespace

BuildingsViewController::BuildingsViewController(shell::IAssetProvider& assets,
                                                 economy::LevelsService& levels, world::GameWorld& game,
                                                 world::VisualsWorld& visuals,
                                                 BuildingResourceController& resources, Sounds& sounds)
    : _assets(assets),
      _levels(levels),
      _game(game),
      _visuals(visuals),
      _resources(resources),
      _sounds(sounds),
      _buildingUpgrades(visuals.Select(All<BuildingRef, world::UpgradeView>())),
      _productionStateAnims(visuals.Select(All<BuildingRef, world::ProductionStateAnimator>())),
      _trainAnims(visuals.Select(All<BuildingRef, world::TrainAnimator>())),
      _productionAnims(visuals.Select(All<BuildingRef, world::ProductionAnimator>())),
      _accumulatedViews(visuals.Select(All<BuildingRef, world::AccumulatedView>())),
      _animalsUpgrades(visuals.Select(All<BuildingRef, world::AnimalUpgradeView>())),
      _eatingAnims(visuals.Select(All<BuildingRef, world::EatAnimator>())),
      _ruinedBuildingViews(visuals.Select(All<BuildingRef, world::RuinedBuildingViewRef>())),
      _wagonAccumulateViews(visuals.Select(All<WagonRef, world::AccumulatedView>())),
      _wagonUpgradeViews(visuals.Select(All<WagonRef, world::AnimalUpgradeView>())) {}

std::string BuildingsViewController::GetViewName(std::string_view shortViewName, BuildingSkinType skin) {
    return std::string(shortViewName) + "@" + ToLower(NameOf(skin));
}

std::string BuildingsViewController::GetIconViewName(std::string_view shortViewName) {
    return ToLower(shortViewName) + "@icon";
}

std::shared_ptr<const Prefab> BuildingsViewController::LoadBuildingPrefab(
    std::string_view viewName, std::optional<BuildingSkinType> skin) {
    if (viewName.empty()) {
        return nullptr;
    }
    return _assets.Load<Prefab>(GetViewName(viewName, skin ? *skin : _levels.GetCurrentBuildingsSkin()));
}

void BuildingsViewController::OnVisualBuildingSpawned(Entity building) {
    const BuildingView& view = *building.Get<world::BuildingViewRef>().buildingView;
    view.RegisterEcsObjects(_visuals);
    const bool isUnique = building.Has<world::Unique>();
    view.SetUniqueMode(isUnique);
    view.ProgressView().SetUniqueMode(isUnique);
    view.AccumulatedResources().SetUniqueMode(isUnique);
    UpdateResourceView(building);
    if (FarmViewObject* farm = view.Farm()) {
        farm->SetResourceBoxFilled(StockOf(building) > 0, false);
    }
}

void BuildingsViewController::UpdateResourceView(Entity building) {
    const BaseBuildingModel& model = *building.Get<world::BuildingDefinition>().model;
    const BuildingResourceModel* resource =
        _resources.GetResourceModel(model.resourceType, model.viewResourceType);
    if (!resource) {
        LogError(model.id + ": there is no picture of its goods");
        return;
    }
    const BuildingView& view = *building.Get<world::BuildingViewRef>().buildingView;
    const std::string icon = _assets.Picture(resource->uiViewName);
    view.ProgressView().SetResourceSprite(icon);
    if (FarmViewObject* farm = view.Farm()) {
        farm->SetFxResourcesView(icon);
        farm->SetBoxResourcesView(_assets.Picture(resource->boxViewName));
        farm->SetBigResourcesView(resource->farmViewName.empty() ? ""
                                                                 : _assets.Picture(resource->farmViewName));
    }
}

void BuildingsViewController::OnVisualWagonSpawned(const WagonView& wagon) {
    for (EcsSceneObject* object :
         wagon.Owner().FindAllInChildren<EcsSceneObject>(Object::Inactive::Include)) {
        const Entity entity = _visuals.Create();
        entity.Set<WagonRef>(true);
        entity.Add<world::SceneObject>(Ref<EcsSceneObject>(object));
        CreateObjects(entity);
    }
}

std::vector<Entity> BuildingsViewController::SelectForBuilding(const Group& group, Entity building) {
    const world::BuildingNumber* number = building.Try<world::BuildingNumber>();
    return number ? PartsOf(group, number->value) : std::vector<Entity>();
}

void BuildingsViewController::SetBuildingVisibility(Entity building, bool isVisible, bool isConstructed) {
    BuildingView& view = *building.Get<world::BuildingViewRef>().buildingView;
    for (const Entity entity : SelectForBuilding(_ruinedBuildingViews, building)) {
        const Ref<IRuinedBuildingView> ruin = entity.Get<world::RuinedBuildingViewRef>().value;
        view.ChangeVisibleBuilding(isVisible, isConstructed, ruin->IsRuinedByDefault())
            .Then(view.life, [ruin, isVisible] {
                if (ruin) {
                    ruin->SetState(isVisible);
                }
            });
    }
    for (const Entity entity : SelectForBuilding(_buildingUpgrades, building)) {
        world::UpgradeView upgrade = entity.Get<world::UpgradeView>();
        upgrade.isBuildingPurchased = isVisible;
        entity.Replace<world::UpgradeView>(upgrade);
    }
}

void BuildingsViewController::UpdateUpgradeLevelView(Entity building) {
    const int level = building.Get<world::BuildingConfig>().upgradeCount;
    for (const Entity entity : SelectForBuilding(_buildingUpgrades, building)) {
        world::UpgradeView upgrade = entity.Get<world::UpgradeView>();
        upgrade.logicLevel = LookOfLevel(*building.Get<world::BuildingDefinition>().model, level);
        upgrade.isBuildingPurchased = building.Has<world::Opened>();
        entity.Replace<world::UpgradeView>(upgrade);
    }
}

void BuildingsViewController::UpdateAccumulatedView(Entity building) {
    const double fullness = Fullness(StockOf(building).ToDouble(), RoomOf(building));
    TellActive<world::AccumulatedView>(
        SelectForBuilding(_accumulatedViews, building),
        [fullness](const auto& part) { part.view->UpdateAccumulatedView(fullness); });
}

void BuildingsViewController::UpdateWagonAccumulatedView(Entity wagon) {
    const world::Wagon* limits = wagon.Try<world::Wagon>();
    const double fullness =
        Fullness(StockOf(wagon).ToDouble(), limits ? limits->resourcesLimit.ToDouble() : 0);
    TellActive<world::AccumulatedView>(
        _wagonAccumulateViews, [fullness](const auto& part) { part.view->UpdateAccumulatedView(fullness); });
}

void BuildingsViewController::UpdateAnimalsUpgradeView(Entity building, bool isUpgraded) {
    for (const Entity entity : SelectForBuilding(_animalsUpgrades, building)) {
        entity.Get<world::AnimalUpgradeView>().view->SetUpgraded(isUpgraded, false);
    }
    if (building.Has<world::BarnBuilding>()) {
        UpdateWagonUpgradeState(isUpgraded);
    }
}

// While an event lets the barn earn more, the cart is golden; otherwise its donkey shows whether it was
// hired. The cart may turn round at any time, so both its sides are told.
void BuildingsViewController::UpdateWagonUpgradeState(bool isUpgraded) {
    const auto* event = _game.Try<world::BuildingProductionIncreaseEvent>();
    const bool isGolden = event && event->buildingTypeAffected == BuildingTypeEnum::Barn;
    for (const Entity side : _wagonUpgradeViews) {
        if (isGolden) {
            side.Get<world::GoldenUpgradeView>().view->SetGoldenView();
        } else {
            side.Get<world::AnimalUpgradeView>().view->SetUpgraded(isUpgraded, true);
        }
    }
}

void BuildingsViewController::OnProductionReady(Entity building) {
    if (building.Has<world::Opened>() && !building.Has<world::Automation>()) {  // it waits for a tap
        _sounds.Play("production");
    }
    TellActive<world::ProductionStateAnimator>(
        SelectForBuilding(_productionStateAnims, building),
        [](const auto& part) { part.animator->PlayProductionReady(); });
}

void BuildingsViewController::OnReadyProductionRemoved(Entity building) {
    TellActive<world::ProductionStateAnimator>(
        SelectForBuilding(_productionStateAnims, building),
        [](const auto& part) { part.animator->PlayProductionRemoved(); });
}

void BuildingsViewController::UpdateProductionAnim(Entity building) {
    const world::Timer* timer = building.Try<world::Timer>();
    if (!timer || !building.Has<world::PrecycleInProgress>()) {
        OnProductionAnimStop(building);
        return;
    }
    for (const Entity entity : SelectForBuilding(_productionAnims, building)) {
        if (IsActive(entity)) {
            entity.Get<world::ProductionAnimator>().animator->PlayProductionStart(*this, entity,
                                                                                  timer->current, timer->max);
        }
    }
}

void BuildingsViewController::OnProductionAnimStop(Entity building) {
    TellActive<world::ProductionAnimator>(SelectForBuilding(_productionAnims, building),
                                          [](const auto& part) { part.animator->PlayProductionStop(); });
}

void BuildingsViewController::OnTrainStart(Entity building, float timerCurrent) {
    TellActive<world::TrainAnimator>(
        SelectForBuilding(_trainAnims, building),
        [timerCurrent](const auto& part) { part.train->PlayAnimation(timerCurrent); });
}

std::vector<Entity> BuildingsViewController::GetEatingAnimators(int buildingNumber) const {
    return PartsOf(_eatingAnims, buildingNumber);
}

std::string BuildingsViewController::GetBuildingImage(const BaseBuildingModel& model) {
    return GetBuildingImage(model.viewName);
}

std::string BuildingsViewController::GetBuildingImage(const ManagerModel& model) {
    return GetBuildingImage(model.buildingViewName);
}

// Towns of an event have buildings of their own, which the data doesn't always call by their full names.
std::string BuildingsViewController::GetBuildingImage(std::string viewName) {
    constexpr std::string_view park = "park_";
    constexpr std::string_view mistvale = "mv_";
    if (_levels.LevelType() == LevelType::ThematicEvent) {
        const SeasonType season = _levels.Level()->seasonImage;
        if (season == SeasonType::ThematicEvent2 && viewName.find(park) == viewName.npos) {
            viewName.insert(0, park);
        }
        for (std::size_t at;
             season == SeasonType::ThematicEvent1 && (at = viewName.find(mistvale)) != viewName.npos;) {
            viewName.erase(at, mistvale.size());
        }
    }
    return _assets.Picture(viewName);
}

}  // namespace scene

template<>
Type Describe<scene::BuildingsViewController>() {
    return Class<scene::BuildingsViewController>("Scene.BuildingsViewController")
        .Needs<shell::IAssetProvider, economy::LevelsService, world::GameWorld, world::VisualsWorld,
               scene::BuildingResourceController, Sounds>();
}
