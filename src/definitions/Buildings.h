#pragma once

#include "definitions/Prices.h"
#include "foundation/Range.h"

#include <string>
#include <vector>

namespace definitions {

struct IReward;

enum class BuildingTypeEnum { None, Business, Train, Barn };
enum class BuildingResourceType {
    Train = -1,
    Barn,
    Milk,
    Wool,
    Honey,
    Eggs,
    Antlers,
    Feathers,
    OstrichEggs,
    Mushrooms,
    Yarn,
    Candies
};
enum class BuildingResourceViewType { Simple = 1, Second, Third, Fourth, Fifth, Sixth };
enum class BuildingSkinType { Summer = 1, Winter };
enum class IncomeFormulaType { OldStyle = 1, Tarvo, Quindle };
enum class UpgradeMode { Single, Max };
enum class ManagerCardType { Manager, Animal, Device };
enum class SoundNameEnum {
    Button,
    Production,
    AccentChicken,
    AccentSheep,
    AccentCow,
    AccentBee,
    AccentDuck,
    AccentPig,
    AccentOstrich,
    AccentAlpaca,
    AccentDeer,
    AccentUnicorn,
    AccentAmbient
};
std::span<const EnumName> NamesOf(BuildingTypeEnum);
std::span<const EnumName> NamesOf(BuildingResourceType);
std::span<const EnumName> NamesOf(BuildingResourceViewType);
std::span<const EnumName> NamesOf(BuildingSkinType);
std::span<const EnumName> NamesOf(IncomeFormulaType);
std::span<const EnumName> NamesOf(UpgradeMode);
std::span<const EnumName> NamesOf(ManagerCardType);
std::span<const EnumName> NamesOf(SoundNameEnum);

// What changes when a building reaches one of these levels.
struct BuildingStepSpec {
    void Visit(Fields& f);

    foundation::Range levels;
    float multiplier = 0;                     // of its income, from there on
    float productionTimeDecreaseDivider = 1;  // how much faster a farm works from there on
    foundation::Range pieReward;              // pies for reaching the step
};

// A step that gives a reward of any kind.
struct BuildingUpgradeStepSpec {
    void Visit(Fields& f);

    float multiplier = 0;
    std::shared_ptr<const IReward> reward;
};

// A building as the data describes it. Its number is its place in the level: the train station stands first,
// then the barn, then the farms.
struct BaseBuildingModel {
    using KnownAs = BaseBuildingModel;

    virtual ~BaseBuildingModel() = default;
    virtual BuildingTypeEnum EnumType() const = 0;
    void Visit(Fields& f);
    std::string ToString() const;

    std::string id;
    std::string nameTerm;
    std::vector<BuildingStepSpec> stepSpecs;
    Price priceOpen;                           // what it costs to build
    SoundNameEnum soundName{};                 // when an upgrade reaches a step
    ManagerCardType automationManager{};       // which kind of manager it needs to run by itself
    double firstIncomePerSec = 0;              // what a farm earns at level 1, or cart and train carry
    double firstUpgradePrice = 0;              // of the second level
    float incomeProductionTime = 0;            // how long one load of goods takes
    float increaseIncomeMultiplier = 0;        // how steeply the income grows with its level
    float increaseUpgradePriceMultiplier = 0;  // how steeply the price grows with its level
    int requireAutoManagerLevel = 0;           // the manager's level needed for hiring
    float startPriceAutoManager = 0;           // what hiring the manager costs
    int maxUpgradedLevel = 150;                // the highest level
    bool isUniqueBuilding = false;             // a farm that the cart passes by
    IncomeFormulaType incomeFormula{};         // how the income grows with its level
    float levelMultiplier = 0;                 // of the town: scales income, opening and hiring prices
    BuildingResourceType resourceType{};
    std::string viewName;  // its look in the valley
    BuildingResourceViewType viewResourceType = BuildingResourceViewType::Simple;
};

struct BusinessBuildingModel final : BaseBuildingModel {  // a farm
    BuildingTypeEnum EnumType() const override { return BuildingTypeEnum::Business; }
    void Visit(Fields& f);
};

struct TrainBuildingModel final : BaseBuildingModel {
    BuildingTypeEnum EnumType() const override { return BuildingTypeEnum::Train; }
    void Visit(Fields& f);

    float transferCurrencyTime = 0;  // how long the train is loaded; all times in seconds
};

struct BarnBuildingModel final : BaseBuildingModel {
    BuildingTypeEnum EnumType() const override { return BuildingTypeEnum::Barn; }
    void Visit(Fields& f);

    float wagonFullLoadingTime = 0;    // how long the cart loads at a farm
    float wagonFullUnLoadingTime = 0;  // how long it unloads at the barn
    float wagonTripDuration = 0;       // how long its trip takes: the donkey's speed
};

using Building = std::shared_ptr<const BaseBuildingModel>;

// One building for each kind of goods, for use outside a level.
struct BuildingModelList {
    void Visit(Fields& f);
    const Building& operator[](BuildingResourceType type) const;  // throws when there is none

    std::vector<Building> buildings;
};

// How goods look.
struct BuildingResourceModel {
    void Visit(Fields& f);

    BuildingResourceType type{};
    BuildingResourceViewType viewType = BuildingResourceViewType::Simple;
    std::string nameTerm;
    std::string uiViewName;    // on signs and cards
    std::string boxViewName;   // in the box in front of the farm
    std::string farmViewName;  // large, in the yard
};

// Numbers of buildings, which start from 0 in each level.
constexpr int noBuildingNumber = -10;

constexpr bool IsAtFarm(BuildingResourceType goods) {  // not at the barn, nor at the station
    return goods != BuildingResourceType::Train && goods != BuildingResourceType::Barn;
}
constexpr BuildingTypeEnum GetBuildingType(int number) {
    return number == 0   ? BuildingTypeEnum::Train
           : number == 1 ? BuildingTypeEnum::Barn
           : number > 1  ? BuildingTypeEnum::Business
                         : BuildingTypeEnum::None;
}
constexpr int GetIndexSpecifiedBuildings(BuildingTypeEnum type) {  // of the first one
    return type == BuildingTypeEnum::Train      ? 0
           : type == BuildingTypeEnum::Barn     ? 1
           : type == BuildingTypeEnum::Business ? 2
                                                : noBuildingNumber;
}
constexpr int GetIndexSpecifiedBuildings(BuildingResourceType type) {  // only train and barn have a fixed one
    return type == BuildingResourceType::Train  ? 0
           : type == BuildingResourceType::Barn ? 1
                                                : noBuildingNumber;
}

}  // namespace definitions
