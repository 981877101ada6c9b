#include "definitions/GlobalConstants.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "scene/BuildingAwaitingOpenView.h"
#include "scene/BuildingUpgradeView.h"
#include "scene/BuildingView.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Visuals.h"

using namespace world;

// The texts on the buttons below buildings: prices, levels, and which farm comes next.
namespace scene {

// The price on the upgrade button of a building.
class BuildingUpgradePriceRenderSystem final : public ReactiveSystem {
public:
    BuildingUpgradePriceRenderSystem(GameWorld& game, economy::IFinanceProcessor& finance)
        : _finance(finance) {
        changes.Watch(game.Select(All<BuildingUpgradePrice, world::BuildingUpgradeViewRef>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<BuildingUpgradePrice>() && building.Has<world::BuildingUpgradeViewRef>();
    }

    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            const Ref<BuildingUpgradeView> view = building.Get<world::BuildingUpgradeViewRef>().view;
            const BuildingMaxLevel* max = building.Try<BuildingMaxLevel>();
            if (!view || (max && building.Get<BuildingConfig>().upgradeCount >= max->value)) {
                continue;  // the highest level has no price
            }
            view->AwaitPriceLabel(_finance.GetLabel(building.Get<BuildingUpgradePrice>().price));
        }
    }

    economy::IFinanceProcessor& _finance;
};

// The price of a farm that isn't built yet, and whether its button is green or grey: enough coins or not.
class BuildingPurchasePriceRenderSystem final : public ReactiveSystem {
public:
    BuildingPurchasePriceRenderSystem(GameWorld& game, economy::IFinanceProcessor& finance)
        : _finance(finance) {
        changes.Watch(game.Select(All<BuildingPurchasePrice, world::BuildingUpgradeViewRef>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<BuildingPurchasePrice>() && building.Has<world::BuildingUpgradeViewRef>() &&
               !building.Has<Opened>();
    }

    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            BuildingUpgradeView& view = *building.Get<world::BuildingUpgradeViewRef>().view;
            const definitions::Price price = building.Get<BuildingPurchasePrice>().price;
            Lifetime& shown = view.shownPurchase.Begin(view.life);
            view.SetVisibleProgressBar(false);
            view.UpdateAvailablePurchase(_finance.IsEnough(price));
            if (dynamic_cast<const definitions::FreePrice*>(price.get())) {
                view.SetPriceLabel("");
                continue;
            }
            _finance.SubscribeEnoughChanged(shown, price, [building, &view](bool isEnough) {
                if (building.Alive() && !building.Has<Opened>()) {
                    view.UpdateAvailablePurchase(isEnough);
                }
            });
            view.AwaitPriceLabel(_finance.GetLabel(price));
        }
    }

    economy::IFinanceProcessor& _finance;
};

// Whether an upgrade button is green, or grey for lack of coins; how many levels it buys, and which farm
// comes next.
class BuildingUpgradeUpdateSystem final : public ReactiveSystem {
public:
    BuildingUpgradeUpdateSystem(GameWorld& game, economy::IFinanceProcessor& finance,
                                const shell::DefinitionsHolder& definitions)
        : _finance(finance),
          _definitions(definitions),
          _openedFarms(game.Select(All<BusinessBuilding, Opened>())),
          _farms(game.Select(All<BusinessBuilding, world::BuildingUpgradeViewRef>())),
          _upgradable(game.Select(
              All<world::BuildingUpgradeViewRef, BuildingMaxLevel, BuildingConfig, BuildingUpgradePrice>())) {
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
            BuildingUpgradeView& view = *building.Get<world::BuildingUpgradeViewRef>().view;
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
            BuildingUpgradeView& view = *farm.Get<world::BuildingUpgradeViewRef>().view;
            const int number = farm.Get<BuildingNumber>().value;
            view.SetDisabled(number > next);
            view.SetIsLastBuildingToPurchase(number == next);
            const auto* place = farm.Try<world::BuildingViewRef>();
            if (const auto* sign = place ? place->buildingView->AwaitingOpenView() : nullptr) {
                sign->SetTappable(number == next);
            }
        }
    }

    economy::IFinanceProcessor& _finance;
    const shell::DefinitionsHolder& _definitions;
    Group& _openedFarms;
    Group& _farms;
    Group& _upgradable;
};

}  // namespace scene

using namespace scene;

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
