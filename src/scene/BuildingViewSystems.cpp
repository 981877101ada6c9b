#include "definitions/GlobalConstants.h"
#include "definitions/Managers.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/device/Sounds.h"
#include "engine/entity/System.h"
#include "foundation/ScientificNotation.h"
#include "scene/BuildingAwaitingOpenView.h"
#include "scene/BuildingManagerView.h"
#include "scene/BuildingResourceController.h"
#include "scene/BuildingUpgradeView.h"
#include "scene/BuildingView.h"
#include "scene/BuildingsViewController.h"
#include "scene/IManagersScreen.h"
#include "scene/Prefab.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/ProductionProgressView.h"
#include "scene/ValleyScene.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/Visuals.h"

using namespace world;

// What the economy says of its buildings, on their controls in the valley.
namespace scene {

// Gives each building its place in the valley, and makes its buttons do what they promise.
class BuildingViewInitializeSystem final : public System {
public:
    BuildingViewInitializeSystem(GameWorld& game, ValleyScene& valley, Views& views,
                                 economy::BuildingsUpgradeController& upgrades,
                                 const economy::LevelsService& levels, shell::IAssetProvider& assets,
                                 BuildingResourceController& resources, Sounds& sounds,
                                 Maybe<IManagersScreen> managers)
        : _valley(valley),
          _views(views),
          _upgrades(upgrades),
          _levels(levels),
          _assets(assets),
          _resources(resources),
          _sounds(sounds),
          _managers(managers),
          _buildings(game.Select(All<BuildingConfig, world::BuildingModel>().None<world::BuildingView>())) {}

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
        building.Add<world::BuildingUpgradeView>(Ref<BuildingUpgradeView>(view.UpgradeView()));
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
        building.Add<world::BuildingView>(Ref<BuildingView>(view));
    }

    // On the sign of a closed farm, and who looks after an open one.
    void ShowGoods(Entity building, BuildingView& view) {
        const definitions::BaseBuildingModel& model = *building.Get<world::BuildingModel>().model;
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
            sign->SetResourceImage(_assets.Load<shell::Sprite>(goods->uiViewName)->picture);
            sign->purchaseClicked.Subscribe(view.life, [this, building, &view] {
                if (view.UpgradeView().IsOffered()) {
                    Buy(building);
                }
            });
        }
    }

    void Buy(Entity building) {
        if (building.Has<Opened>()) {
            _upgrades.BuyUpgrade(building).Then(_upgrades.life, [this] { _sounds.Play("upgrade"); });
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
    Maybe<IManagersScreen> _managers;
    Group& _buildings;
};

// Puts the building itself into its place. One without a picture stays as it is.
class BuildingRenderSystem final : public System {
public:
    BuildingRenderSystem(GameWorld& game, Views& views, BuildingsViewController& controller)
        : _views(views),
          _controller(controller),
          _buildings(game.Select(
              All<BuildingConfig, world::BuildingModel, world::BuildingView>().None<BuildingSetView>())) {}

    void Execute() override {
        for (const Entity building : _buildings) {
            building.Set<BuildingSetView>(true);
            const std::string& name = building.Get<world::BuildingModel>().model->viewName;
            if (const std::shared_ptr<const Prefab> prefab = _controller.LoadBuildingPrefab(name)) {
                building.Get<world::BuildingView>().buildingView->SpawnBuildingPrefab(*prefab, _views);
            }
            _controller.OnVisualBuildingSpawned(building);
        }
    }

private:
    Views& _views;
    BuildingsViewController& _controller;
    Group& _buildings;
};

// Opens and closes what is seen of a building. A farm that was just bought is built before the player's eyes.
class BuildingVisibleSystem final : public System {
public:
    BuildingVisibleSystem(GameWorld& game, BuildingsViewController& controller)
        : _controller(controller),
          _opened(game.Select(
              All<BuildingConfig, BuildingSetView, world::BuildingView, Opened>().None<ViewVisible>())),
          _closed(game.Select(
              All<BuildingConfig, BuildingSetView, world::BuildingView, Closed>().None<ViewHidden>())) {}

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

class BuildingUpgradePriceRenderSystem final : public ReactiveSystem {
public:
    BuildingUpgradePriceRenderSystem(GameWorld& game, economy::IFinanceProcessor& finance)
        : _finance(finance) {
        changes.Watch(game.Select(All<BuildingUpgradePrice, world::BuildingUpgradeView>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<BuildingUpgradePrice>() && building.Has<world::BuildingUpgradeView>();
    }

    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            const Ref<BuildingUpgradeView> view = building.Get<world::BuildingUpgradeView>().view;
            const BuildingMaxLevel* max = building.Try<BuildingMaxLevel>();
            if (!view || (max && building.Get<BuildingConfig>().upgradeCount >= max->value)) {
                continue;  // the highest level has no price
            }
            const definitions::Price price = building.Get<BuildingUpgradePrice>().price;
            _finance.GetLabel(price).Then(view->life, [view, building, price](const std::string& label) {
                const BuildingUpgradePrice* now = building.Try<BuildingUpgradePrice>();
                if (now && now->price == price) {
                    view->SetPriceLabel(label);
                }
            });
        }
    }

    economy::IFinanceProcessor& _finance;
};

class BuildingPurchasePriceRenderSystem final : public ReactiveSystem {
public:
    BuildingPurchasePriceRenderSystem(GameWorld& game, economy::IFinanceProcessor& finance)
        : _finance(finance) {
        changes.Watch(game.Select(All<BuildingPurchasePrice, world::BuildingUpgradeView>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<BuildingPurchasePrice>() && building.Has<world::BuildingUpgradeView>() &&
               !building.Has<Opened>();
    }

    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            BuildingUpgradeView& view = *building.Get<world::BuildingUpgradeView>().view;
            const definitions::Price price = building.Get<BuildingPurchasePrice>().price;
            view.SetVisibleProgressBar(false);
            view.UpdateAvailablePurchase(_finance.IsEnough(price));
            if (dynamic_cast<const definitions::FreePrice*>(price.get())) {
                view.SetPriceLabel("");
                continue;
            }
            const auto untilOpened = [building, &view](const auto& call) {
                if (building.Alive() && !building.Has<Opened>()) {
                    call(view);
                }
            };
            _finance.SubscribeEnoughChanged(view.life, price, [untilOpened](bool isEnough) {
                untilOpened([isEnough](auto& shown) { shown.UpdateAvailablePurchase(isEnough); });
            });
            _finance.GetLabel(price).Then(view.life, [untilOpened](const std::string& label) {
                untilOpened([&label](auto& shown) { shown.SetPriceLabel(label); });
            });
        }
    }

    economy::IFinanceProcessor& _finance;
};

// Whether the next upgrades can be paid, how far they lead, and which farm comes next.
class BuildingUpgradeUpdateSystem final : public ReactiveSystem {
public:
    BuildingUpgradeUpdateSystem(GameWorld& game, economy::IFinanceProcessor& finance,
                                const shell::DefinitionsHolder& definitions)
        : _finance(finance),
          _definitions(definitions),
          _openedFarms(game.Select(All<BusinessBuilding, Opened>())),
          _farms(game.Select(All<BusinessBuilding, world::BuildingUpgradeView>())),
          _upgradable(game.Select(
              All<world::BuildingUpgradeView, BuildingMaxLevel, BuildingConfig, BuildingUpgradePrice>())) {
        changes.Watch(game.Select<SoftCurrency>());
        changes.Watch(game.Select<BuildingUpgradePrice>());
        changes.Watch(_farms);
        changes.Watch(_openedFarms);
    }

private:
    void React(std::span<const Entity>) override {
        if (_definitions.Get<definitions::GlobalConstants>().openBuildingsByOrder) {
            ShowNextFarm();
        }
        for (const Entity building : _upgradable) {
            BuildingUpgradeView& view = *building.Get<world::BuildingUpgradeView>().view;
            const BuildingUpgradePrice& offer = building.Get<BuildingUpgradePrice>();
            const int level = building.Get<BuildingConfig>().upgradeCount;
            if (level >= building.Get<BuildingMaxLevel>().value) {
                view.SetMaxLevel();
            } else if (building.Has<Opened>()) {
                view.SetCountUpgrades(level, offer.targetLevel - level, offer.step);
                view.UpdateAvailablePurchase(_finance.IsEnough(offer.price));
                view.SetVisibleProgressBar(true);
            }
        }
    }

    void ShowNextFarm() const {
        constexpr int firstFarm =
            definitions::GetIndexSpecifiedBuildings(definitions::BuildingTypeEnum::Business);
        const int next = firstFarm + static_cast<int>(_openedFarms.Size());
        for (const Entity farm : _farms) {
            BuildingUpgradeView& view = *farm.Get<world::BuildingUpgradeView>().view;
            const int number = farm.Get<BuildingNumber>().value;
            view.SetDisabled(number > next);
            view.SetIsLastBuildingToPurchase(number == next);
        }
    }

    economy::IFinanceProcessor& _finance;
    const shell::DefinitionsHolder& _definitions;
    Group& _openedFarms;
    Group& _farms;
    Group& _upgradable;
};

// What a cycle of each kind of building yields.
template<class Production, class F>
class ProductionLabels : public ReactiveSystem {
public:
    ProductionLabels(GameWorld& game, F amount) : _amount(amount) {
        changes.Watch(game.Select(All<ProductionView, Production>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<ProductionView>() && building.Has<Production>();
    }
    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            building.Get<ProductionView>().view->SetResourceProduction(
                foundation::ToShortString(_amount(building.Get<Production>())));
        }
    }

    const F _amount;
};

constexpr auto incomeOf = [](const ProductionConfig& farm) { return farm.incomePerIteration; };
constexpr auto productionOf = [](const auto& building) { return building.production; };

class BuildingProductionViewRenderSystem final
    : public ProductionLabels<ProductionConfig, decltype(incomeOf)> {
public:
    explicit BuildingProductionViewRenderSystem(GameWorld& game) : ProductionLabels(game, incomeOf) {}
};
class BuildingProductionTrainViewRenderSystem final
    : public ProductionLabels<TrainBuilding, decltype(productionOf)> {
public:
    explicit BuildingProductionTrainViewRenderSystem(GameWorld& game)
        : ProductionLabels(game, productionOf) {}
};
class BuildingProductionBarnViewRenderSystem final
    : public ProductionLabels<BarnBuilding, decltype(productionOf)> {
public:
    explicit BuildingProductionBarnViewRenderSystem(GameWorld& game) : ProductionLabels(game, productionOf) {}
};

// The gauge fills while goods are made, and stays empty during the pause before.
class BuildingProductionRenderSystem final : public System {
public:
    explicit BuildingProductionRenderSystem(GameWorld& game) : _buildings(game.Select<ProductionView>()) {}

    void Execute() override {
        for (const Entity building : _buildings) {
            ProductionProgressView& view = *building.Get<ProductionView>().view;
            const Timer* timer = building.Try<Timer>();
            if (building.Has<ProductReady>()) {
                view.SetProductionReadyState(true);
            } else if (building.Has<PrecycleInProgress>() || !timer) {
                view.SetProductionReadyState(false);
            } else {
                view.SetProgressProduction(1 - timer->current / timer->max);
            }
        }
    }

private:
    Group& _buildings;
};

class AccumulateProductRenderSystem final : public ReactiveSystem {
public:
    AccumulateProductRenderSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _definitions(definitions) {
        changes.Watch(game.Select<AccumulatedProduct>());
        changes.Watch(game.Select<AccumulateProductView>());
    }

private:
    bool Filter(Entity holder) const override { return holder.Has<AccumulateProductView>(); }
    void React(std::span<const Entity> changed) override {
        const bool hidesZero = _definitions.Get<definitions::GlobalConstants>().hideZeroResourceValue;
        for (const Entity holder : changed) {
            const auto amount = ValueOf<AccumulatedProduct>(holder);
            holder.Get<AccumulateProductView>().view->SetAccumulatedResources(
                amount <= BigInt() && hidesZero ? "" : foundation::ToShortString(amount));
        }
    }

    const shell::DefinitionsHolder& _definitions;
};

class BuildingAutomationRenderSystem final : public ReactiveSystem {
public:
    explicit BuildingAutomationRenderSystem(GameWorld& game) {
        changes.Watch(game.Select(All<world::BuildingView, Automation>()), On::Both);
    }

private:
    bool Filter(Entity building) const override { return building.Has<world::BuildingView>(); }
    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            building.Get<world::BuildingView>().buildingView->SetAutomationPurchased(
                building.Has<Automation>());
        }
    }
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<BuildingViewInitializeSystem>() {
    return Class<BuildingViewInitializeSystem>("Scene.BuildingViewInitializeSystem")
        .Needs<GameWorld, ValleyScene, Views, economy::BuildingsUpgradeController, economy::LevelsService,
               shell::IAssetProvider, BuildingResourceController, Sounds, Maybe<IManagersScreen>>();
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
template<>
Type Describe<BuildingUpgradePriceRenderSystem>() {
    return Class<BuildingUpgradePriceRenderSystem>("Scene.BuildingUpgradePriceRenderSystem")
        .Needs<GameWorld, economy::IFinanceProcessor>();
}
template<>
Type Describe<BuildingPurchasePriceRenderSystem>() {
    return Class<BuildingPurchasePriceRenderSystem>("Scene.BuildingPurchasePriceRenderSystem")
        .Needs<GameWorld, economy::IFinanceProcessor>();
}
template<>
Type Describe<BuildingUpgradeUpdateSystem>() {
    return Class<BuildingUpgradeUpdateSystem>("Scene.BuildingUpgradeUpdateSystem")
        .Needs<GameWorld, economy::IFinanceProcessor, shell::DefinitionsHolder>();
}
template<>
Type Describe<BuildingProductionViewRenderSystem>() {
    return Class<BuildingProductionViewRenderSystem>("Scene.BuildingProductionViewRenderSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingProductionTrainViewRenderSystem>() {
    return Class<BuildingProductionTrainViewRenderSystem>("Scene.BuildingProductionTrainViewRenderSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingProductionBarnViewRenderSystem>() {
    return Class<BuildingProductionBarnViewRenderSystem>("Scene.BuildingProductionBarnViewRenderSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingProductionRenderSystem>() {
    return Class<BuildingProductionRenderSystem>("Scene.BuildingProductionRenderSystem").Needs<GameWorld>();
}
template<>
Type Describe<AccumulateProductRenderSystem>() {
    return Class<AccumulateProductRenderSystem>("Scene.AccumulateProductRenderSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
template<>
Type Describe<BuildingAutomationRenderSystem>() {
    return Class<BuildingAutomationRenderSystem>("Scene.BuildingAutomationRenderSystem").Needs<GameWorld>();
}
