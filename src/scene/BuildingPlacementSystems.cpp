#include "economy/BuildingsUpgradeController.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Sounds.h"
#include "engine/entity/System.h"
#include "managers/IManagersScreen.h"
#include "scene/BuildingAwaitingOpenView.h"
#include "scene/BuildingManagerView.h"
#include "scene/BuildingResourceController.h"
#include "scene/BuildingUpgradeView.h"
#include "scene/BuildingView.h"
#include "scene/BuildingsViewController.h"
#include "scene/Prefab.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/ProductionProgressView.h"
#include "scene/ValleyScene.h"
#include "shell/IAssetProvider.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Visuals.h"

using namespace world;

// Brings buildings into the valley, and makes their buttons work.
namespace scene {

// Gives each building its place in the valley, and connects its buttons.
class BuildingViewInitializeSystem final : public System {
public:
    BuildingViewInitializeSystem(GameWorld& game, ValleyScene& valley, Views& views,
                                 economy::BuildingsUpgradeController& upgrades,
                                 const economy::LevelsService& levels, shell::IAssetProvider& assets,
                                 BuildingResourceController& resources, Sounds& sounds,
                                 Maybe<managers::IManagersScreen> managers)
        : _valley(valley),
          _views(views),
          _upgrades(upgrades),
          _levels(levels),
          _assets(assets),
          _resources(resources),
          _sounds(sounds),
          _managers(managers),
          _buildings(game.Select(All<BuildingConfig, BuildingDefinition>().None<world::BuildingViewRef>())) {}

    void Execute() override {
        for (const Entity building : _buildings) {
            const int number = building.Get<BuildingNumber>().value;
            if (BuildingView* view = _valley.FindBuilding(number)) {
                Attach(building, *view);
            } else {
                LogOnce(LogLevel::Error,
                        "The valley has no place for a building with number " + std::to_string(number));
            }
        }
    }

private:
    void Attach(Entity building, BuildingView& view) {
        view.SetVisiblePoint();
        building.Add<world::BuildingUpgradeViewRef>(Ref<BuildingUpgradeView>(view.UpgradeView()));
        building.Add<AccumulateProductView>(Ref<ProductionAccumulateView>(view.AccumulatedResources()));
        building.Add<ProductionView>(Ref<ProductionProgressView>(view.ProgressView()));
        ShowGoods(building, view);
        view.ProgressView().clicked.Subscribe(view.life,
                                              [building] { building.Set<RequireGetProduct>(true); });
        view.UpgradeView().upgradeClicked.Subscribe(view.life, [this, building] { Buy(building); });
        view.ManagerView().clicked.Subscribe(view.life, [this, building] {
            if (_managers) {
                _managers->ShowManagersOf(building);
            }
        });
        building.Add<world::BuildingViewRef>(Ref<BuildingView>(view));
    }

    // Shows the goods on the sign of a closed farm, and the manager of an open one.
    void ShowGoods(Entity building, BuildingView& view) {
        const definitions::BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
        const bool isEvent = _levels.LevelType() == definitions::LevelType::ThematicEvent;
        const std::string manager =
            (isEvent ? "MV_ActiveManager_" : "ActiveManager_") + std::string(NameOf(model.resourceType));
        if (const std::shared_ptr<const Prefab> prefab = _assets.Load<Prefab>(manager)) {
            prefab->Instantiate(_views, view.ManagerView().ContentActiveManager());
        }
        BuildingAwaitingOpenView* sign = view.AwaitingOpenView();
        const definitions::BuildingResourceModel* goods =
            _resources.GetResourceModel(model.resourceType, model.viewResourceType);
        if (sign && goods) {
            sign->SetResourceImage(_assets.Picture(goods->uiViewName));
            sign->purchaseClicked.Subscribe(view.life, [&view] { view.UpgradeView().Tap(); });
        }
    }

    void Buy(Entity building) {
        if (building.Has<Opened>()) {
            const auto* offer = building.Try<BuildingUpgradePrice>();
            const int step = offer ? offer->step.nextStepLevel : 0;  // reaching it has its own sound
            _upgrades.BuyUpgrade(building).Then(_upgrades.life, [this, building, step](economy::Deal deal) {
                if (deal == economy::Deal::Done && building.Get<BuildingConfig>().upgradeCount < step) {
                    _sounds.Play("upgrade");
                }
            });
        } else {
            _upgrades.OpenBuilding(building);
        }
    }

    ValleyScene& _valley;
    Views& _views;
    economy::BuildingsUpgradeController& _upgrades;
    const economy::LevelsService& _levels;
    shell::IAssetProvider& _assets;
    BuildingResourceController& _resources;
    Sounds& _sounds;
    Maybe<managers::IManagersScreen> _managers;
    Group& _buildings;
};

// Puts the building itself in its place, if it has a picture.
class BuildingRenderSystem final : public System {
public:
    BuildingRenderSystem(GameWorld& game, Views& views, BuildingsViewController& controller)
        : _views(views),
          _controller(controller),
          _buildings(game.Select(
              All<BuildingConfig, BuildingDefinition, world::BuildingViewRef>().None<BuildingSetView>())) {}

    void Execute() override {
        for (const Entity building : _buildings) {
            building.Set<BuildingSetView>(true);
            const std::string& name = building.Get<BuildingDefinition>().model->viewName;
            if (const std::shared_ptr<const Prefab> prefab = _controller.LoadBuildingPrefab(name)) {
                building.Get<world::BuildingViewRef>().buildingView->SpawnBuildingPrefab(*prefab, _views);
            }
            _controller.OnVisualBuildingSpawned(building);
        }
    }

private:
    Views& _views;
    BuildingsViewController& _controller;
    Group& _buildings;
};

// Shows a building as open or closed. A farm that was just bought is built before the player's eyes.
class BuildingVisibleSystem final : public System {
public:
    BuildingVisibleSystem(GameWorld& game, BuildingsViewController& controller)
        : _controller(controller),
          _opened(game.Select(
              All<BuildingConfig, BuildingSetView, world::BuildingViewRef, Opened>().None<ViewVisible>())),
          _closed(game.Select(
              All<BuildingConfig, BuildingSetView, world::BuildingViewRef, Closed>().None<ViewHidden>())) {}

    void Execute() override {
        for (const Entity building : _opened) {
            _controller.SetBuildingVisibility(building, true, building.Has<ConstructionAnimPlayed>());
            building.Set<ConstructionAnimPlayed>(true);
            building.Set<ViewVisible>(true);
            building.Set<ViewHidden>(false);
        }
        for (const Entity building : _closed) {
            _controller.SetBuildingVisibility(building, false, false);
            building.Set<ViewHidden>(true);
            building.Set<ViewVisible>(false);
        }
    }

private:
    BuildingsViewController& _controller;
    Group& _opened;
    Group& _closed;
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<BuildingViewInitializeSystem>() {
    return Class<BuildingViewInitializeSystem>("Scene.BuildingViewInitializeSystem")
        .Needs<GameWorld, ValleyScene, Views, economy::BuildingsUpgradeController, economy::LevelsService,
               shell::IAssetProvider, BuildingResourceController, Sounds, Maybe<managers::IManagersScreen>>();
}
template<>
Type Describe<BuildingRenderSystem>() {
    return Class<BuildingRenderSystem>("Scene.BuildingRenderSystem")
        .Needs<GameWorld, Views, BuildingsViewController>();
}
template<>
Type Describe<BuildingVisibleSystem>() {
    return Class<BuildingVisibleSystem>("Scene.BuildingVisibleSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
