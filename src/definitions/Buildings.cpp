#include "definitions/Buildings.h"

#include "definitions/Amounts.h"
#include "definitions/Rewards.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

using namespace definitions;

namespace {

constexpr EnumName buildingTypeNames[] = {{"None", 0}, {"Business", 1}, {"Train", 2}, {"Barn", 3}};
constexpr EnumName resourceNames[] = {{"Train", -1},      {"Barn", 0},      {"Milk", 1},    {"Wool", 2},
                                      {"Honey", 3},       {"Eggs", 4},      {"Antlers", 5}, {"Feathers", 6},
                                      {"OstrichEggs", 7}, {"Mushrooms", 8}, {"Yarn", 9},    {"Candies", 10}};
constexpr EnumName viewNames[] = {{"Simple", 1}, {"Second", 2}, {"Third", 3},
                                  {"Fourth", 4}, {"Fifth", 5},  {"Sixth", 6}};
constexpr EnumName skinNames[] = {{"Summer", 1}, {"Winter", 2}};
constexpr EnumName formulaNames[] = {{"OldStyle", 1}, {"Tarvo", 2}, {"Quindle", 3}};
constexpr EnumName upgradeModeNames[] = {{"Single", 0}, {"Max", 1}};
constexpr EnumName cardNames[] = {{"Manager", 0}, {"Animal", 1}, {"Device", 2}};
constexpr EnumName soundNames[] = {{"button", 0},         {"production", 1},   {"accent_chicken", 2},
                                   {"accent_sheep", 3},   {"accent_cow", 4},   {"accent_bee", 5},
                                   {"accent_duck", 6},    {"accent_pig", 7},   {"accent_ostrich", 8},
                                   {"accent_alpaca", 9},  {"accent_deer", 10}, {"accent_unicorn", 11},
                                   {"accent_ambient", 12}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(BuildingTypeEnum) { return buildingTypeNames; }
std::span<const EnumName> definitions::NamesOf(BuildingResourceType) { return resourceNames; }
std::span<const EnumName> definitions::NamesOf(BuildingResourceViewType) { return viewNames; }
std::span<const EnumName> definitions::NamesOf(BuildingSkinType) { return skinNames; }
std::span<const EnumName> definitions::NamesOf(IncomeFormulaType) { return formulaNames; }
std::span<const EnumName> definitions::NamesOf(UpgradeMode) { return upgradeModeNames; }
std::span<const EnumName> definitions::NamesOf(ManagerCardType) { return cardNames; }
std::span<const EnumName> definitions::NamesOf(SoundNameEnum) { return soundNames; }

void BuildingStepSpec::Visit(Fields& f) {
    f("_levels", levels)("_multiplier", multiplier);
    f("_productionTimeDecreaseDivider", productionTimeDecreaseDivider)("_pieReward", pieReward);
}

void BuildingUpgradeStepSpec::Visit(Fields& f) { f("_multipler", multiplier)("_reward", reward); }

void BaseBuildingModel::Visit(Fields& f) {
    f("_id", id)("_nameTerm", nameTerm)("_stepSpecs", stepSpecs)("_priceOpen", priceOpen);
    f("_soundName", soundName)("_automationManager", automationManager);
    f("_firstIncomePerSec", firstIncomePerSec);
    VisitPrice(f, "_firstUpgradePrice", firstUpgradePrice);
    f("_incomeProductionTime", incomeProductionTime)("_increaseIncomeMultiplier", increaseIncomeMultiplier);
    f("_increaseUpgradePriceMultiplier", increaseUpgradePriceMultiplier);
    f("_requireAutoManagerLevel", requireAutoManagerLevel);
    VisitPrice(f, "_startPriceAutoManager", startPriceAutoManager);
    f("_maxUpgradedLevel", maxUpgradedLevel)("_isUniqueBuilding", isUniqueBuilding);
    f("_incomeFormula", incomeFormula)("_levelMultiplier", levelMultiplier)("_resourceType", resourceType);
    f("_viewName", viewName);
}
std::string BaseBuildingModel::ToString() const { return "[" + ShortNameOf(typeid(*this)) + " #" + id + "]"; }

void BusinessBuildingModel::Visit(Fields& f) {
    BaseBuildingModel::Visit(f);
    f("_buildingResourceViewType", viewResourceType);
}
void TrainBuildingModel::Visit(Fields& f) {
    BaseBuildingModel::Visit(f);
    f("_transferCurrencyTime", transferCurrencyTime);
}
void BarnBuildingModel::Visit(Fields& f) {
    BaseBuildingModel::Visit(f);
    f("_wagonFullLoadingTime", wagonFullLoadingTime)("_wagonFullUnLoadingTime", wagonFullUnLoadingTime);
    f("_wagonTripDuration", wagonTripDuration);
}

void BuildingModelList::Visit(Fields& f) { f("_buildingModel", buildings); }
const Building& BuildingModelList::operator[](BuildingResourceType type) const {
    const auto found = std::ranges::find_if(
        buildings, [type](const Building& building) { return building->resourceType == type; });
    if (found == buildings.end()) {
        throw std::out_of_range(fmt::format("Building with resource type {} is missing!", NameOf(type)));
    }
    return *found;
}

void BuildingResourceModel::Visit(Fields& f) {
    f("_type", type)("_viewType", viewType)("_nameTerm", nameTerm)("_uiViewName", uiViewName);
    f("_boxViewName", boxViewName)("_farmViewName", farmViewName);
}

template<>
Type Describe<BusinessBuildingModel>() {
    return Class<BusinessBuildingModel>("Models.Buildings.BusinessBuildingModel");
}
template<>
Type Describe<TrainBuildingModel>() {
    return Class<TrainBuildingModel>("Models.Buildings.TrainBuildingModel");
}
template<>
Type Describe<BarnBuildingModel>() {
    return Class<BarnBuildingModel>("Models.Buildings.BarnBuildingModel");
}
