#include "quests/GoalPlaces.h"

#include "definitions/Buildings.h"
#include "definitions/QuestTriggers.h"
#include "quests/Quantities.h"
#include "scene/BuildingView.h"
#include "ui/IScreens.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>
#include <limits>

namespace quests {

using definitions::BuildingButtonEnum;
using scene::BuildingView;
using world::GameWorld;

namespace {

Entity OfGoal(GameWorld& game, int buildingNumber) { return world::GetBuildingEntity(game, buildingNumber); }
Entity Station(GameWorld& game, int) {
    using definitions::BuildingTypeEnum;
    return world::GetBuildingEntity(game, definitions::GetIndexSpecifiedBuildings(BuildingTypeEnum::Train));
}

// Farms open one after the other, and fog lies over those behind the next one.
Entity NextToOpen(GameWorld& game) {
    Entity next;
    for (const Entity building :
         game.Select(All<world::BuildingConfig, world::BuildingNumber, world::Closed>())) {
        const auto numberOf = [](Entity one) { return one.Get<world::BuildingNumber>().value; };
        if (!next.Alive() || numberOf(building) < numberOf(next)) {
            next = building;
        }
    }
    return next;
}

Entity WithoutManager(GameWorld& game, int) {
    const Group& buildings = game.Select(
        All<world::BuildingConfig, world::BuildingNumber, world::Opened>().None<world::Automation>());
    return buildings.Empty() ? Entity() : *buildings.begin();
}

// In coins. Upgrades that cost something else come last.
double UpgradePrice(Entity building) {
    const auto& price = building.Get<world::BuildingUpgradePrice>().price;
    const auto* coins = dynamic_cast<const definitions::SoftCurrencyPrice*>(price.get());
    return coins ? coins->amount : std::numeric_limits<double>::max();
}

std::vector<Entity> UpgradableBuildings(GameWorld& game) {
    std::vector<Entity> buildings;
    for (const Entity building : game.Select(All<world::BuildingConfig, world::BuildingDefinition,
                                                 world::Opened, world::BuildingUpgradePrice>())) {
        if (building.Get<world::BuildingUpgradePrice>().currentLevel <
            building.Get<world::BuildingDefinition>().model->maxUpgradedLevel) {
            buildings.push_back(building);
        }
    }
    return buildings;
}

Entity CheapestToUpgrade(GameWorld& game, int) {
    const std::vector<Entity> buildings = UpgradableBuildings(game);
    const auto cheapest = std::ranges::min_element(buildings, {}, UpgradePrice);
    return cheapest == buildings.end() ? Entity() : *cheapest;
}

Entity DearestToUpgrade(GameWorld& game, int) {
    const std::vector<Entity> buildings = UpgradableBuildings(game);
    const auto dearest = std::ranges::max_element(buildings, {}, UpgradePrice);
    return dearest == buildings.end() ? Entity() : *dearest;
}

bool HasCardsForNextLevel(Entity manager) {
    const auto* component = manager.Try<world::ManagerDefinition>();
    if (!component) {
        return false;
    }
    const definitions::ManagerModel& model = *component->model;
    const int level = manager.Get<world::Manager>().level;
    return !model.IsLastLevel(level) &&
           world::ValueOf<world::CountCards>(manager) >= model.GetCurrentLevelSpec(level).requiredCards;
}

Entity WithManagerToUpgrade(GameWorld& game, int) {
    for (const Entity building :
         game.Select(All<world::BuildingConfig, world::OtherManagers, world::AutomationManager>())) {
        for (const std::string& id : building.Get<world::OtherManagers>().ids) {
            if (HasCardsForNextLevel(world::GetManagerEntity(game, id))) {
                return building;
            }
        }
    }
    return {};
}

using FindBuilding = Entity (*)(GameWorld& game, int buildingNumber);

struct Way {
    std::string_view quantity;
    FindBuilding building = nullptr;
    GoalPlace place;
};
// Where a player who taps a quest is led.
const Way ways[] = {
    {"AutomatizationAllBuildingsTrigger", WithoutManager, {.point = &BuildingView::ManagerRefPoint}},
    {"AutomatizationBuildingTrigger", OfGoal, {.point = &BuildingView::ManagerRefPoint}},
    {"UpgradeAllBuildingsTrigger", CheapestToUpgrade, {.point = &BuildingView::UpgradeRefPoint}},
    {"UpgradeBuildingTrigger", OfGoal, {.point = &BuildingView::UpgradeRefPoint}},
    {"EarnedPerBuildingTrigger", OfGoal, {.point = &BuildingView::BuildingRefPoint}},
    {"EarnedSoftPerBuildingTrigger", OfGoal, {.point = &BuildingView::BuildingRefPoint}},
    {"EarnedSoftTrigger", Station, {.point = &BuildingView::BuildingRefPoint}},
    {"UpgradeAllManagersTrigger", nullptr, {.screen = "ManagersGameState"}},
    {"UpgradeManagerTrigger", nullptr, {.screen = "ManagersGameState"}},
    {"SpentPieTrigger", nullptr, {.screen = "ManagersGameState"}},
    {"SpentEventPieTrigger", nullptr, {.screen = "ManagersGameState"}},
    {"AdViewsCountTrigger", nullptr, {.screen = "IncomeBoostGameState"}},
    {"EarnedPieTrigger", nullptr, {.shopCategory = ui::ShopCategory::pie}},
    {"EarnedEventPieTrigger", nullptr, {.shopCategory = ui::ShopCategory::pie}},
    {"CollectedCardsTrigger", nullptr, {.shopCategory = ui::ShopCategory::hard}},
    {"NewBuildingTrigger", nullptr, {.fault = "NewBuildingTrigger or NewBusinessTrigger"}},
    {"NewBusinessTrigger", nullptr, {.fault = "NewBuildingTrigger or NewBusinessTrigger"}},
    {"HasSoftTrigger", nullptr, {.fault = "HasSoftTrigger or SpentSoftTrigger"}},
    {"SpentSoftTrigger", nullptr, {.fault = "HasSoftTrigger or SpentSoftTrigger"}},
};

struct Tap {
    std::string_view quantity;
    FindBuilding building;
    BuildingButtonEnum button;
};
// The button that the hand points at when the player has been idle.
constexpr Tap taps[] = {
    {"AutomatizationAllBuildingsTrigger", WithoutManager, BuildingButtonEnum::Manager},
    {"AutomatizationBuildingTrigger", OfGoal, BuildingButtonEnum::Manager},
    {"UpgradeAllBuildingsTrigger", DearestToUpgrade, BuildingButtonEnum::Build},
    {"UpgradeBuildingTrigger", OfGoal, BuildingButtonEnum::Build},
    {"SpentPieTrigger", WithManagerToUpgrade, BuildingButtonEnum::Manager},
    {"SpentEventPieTrigger", WithManagerToUpgrade, BuildingButtonEnum::Manager},
};

int BuildingOf(const definitions::IQuestTrigger& goal) {
    const auto* ofBuilding = dynamic_cast<const definitions::TargetBuildingTrigger*>(&goal);
    return ofBuilding ? ofBuilding->buildingNumber : definitions::noBuildingNumber;
}

template<class Row, std::size_t size>
const Row* FindRow(const definitions::IQuestTrigger& goal, const Row (&table)[size]) {
    const auto* target = dynamic_cast<const definitions::TargetTrigger*>(&goal);
    const auto* row =
        target ? std::ranges::find(table, NameOf(target->ecsTrigger), &Row::quantity) : table + size;
    return row == table + size ? nullptr : row;
}

}  // namespace

GoalPlace FindPlace(const definitions::IQuestTrigger& goal, GameWorld& game) {
    const Way* way = FindRow(goal, ways);
    GoalPlace place = way ? way->place : GoalPlace();
    if (way && way->building) {
        place.building = way->building(game, BuildingOf(goal));
        if (place.building.Has<world::Closed>()) {
            return {.building = NextToOpen(game), .point = &BuildingView::UpgradeRefPoint};
        }
    }
    return place;
}

GoalButton FindButton(const definitions::IQuestTrigger& goal, GameWorld& game) {
    const Tap* tap = FindRow(goal, taps);
    const Entity building = tap ? tap->building(game, BuildingOf(goal)) : Entity();
    if (building.Has<world::Closed>()) {
        return {NextToOpen(game), BuildingButtonEnum::Unlock};
    }
    return {building, tap ? tap->button : BuildingButtonEnum()};
}

}  // namespace quests
