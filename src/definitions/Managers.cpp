#include "definitions/Managers.h"

#include "definitions/Amounts.h"

#include <algorithm>

using namespace definitions;

namespace {

constexpr EnumName filterNames[] = {{"None", 0},     {"Default", 1}, {"ThematicEvent", 2},
                                    {"Mistvale", 3}, {"Park", 4},    {"Mistvale_2", 5}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(ContentFilterType) { return filterNames; }

void ManagerLevelModel::Visit(Fields& f) {
    f("_multiplier", multiplier)("_requiredCards", requiredCards)("_price", price);
    VisitPrice(f, "_hardPricePerCard", hardPricePerCard);
}

void ManagerModel::Visit(Fields& f) {
    f("_id", id)("_sortOrder", sortOrder)("_resourceType", resourceType)("_cardType", cardType);
    f("_iconName", iconName)("_buildingViewName", buildingViewName);
    f("_contentFilterTypes", contentFilterTypes)("_levels", levels);
}

const ManagerLevelModel& ManagerModel::GetCurrentLevelSpec(int level) const {
    Expect(!levels.empty(), "a manager has levels");
    return levels[static_cast<std::size_t>(std::clamp(level, 0, static_cast<int>(levels.size()) - 1))];
}
const ManagerLevelModel& ManagerModel::GetNextLevelSpec(int level) const {
    return GetCurrentLevelSpec(std::max(level, 0) + 1);
}
bool ManagerModel::IsLastLevel(int level) const {
    return &GetCurrentLevelSpec(level) == &GetNextLevelSpec(level);
}

std::string definitions::TermForCard(std::string_view notice, const ManagerModel& manager) {
    constexpr const char* kinds[] = {"Human", "Animal", "Device"};
    const bool helps = manager.cardType == ManagerCardType::Animal && !IsAtFarm(manager.resourceType);
    return std::string(notice) + (helps ? "TrainBarn" : kinds[static_cast<int>(manager.cardType)]);
}
