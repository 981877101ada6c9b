#include "definitions/Quests.h"

#include "engine/core/Fields.h"

using namespace definitions;

namespace {

constexpr EnumName iconNames[] = {{"AddManager", 0},      {"AddManagers", 1},  {"AutomateFarm", 2},
                                  {"CollectCards", 3},    {"PurchaseFarm", 4}, {"CollectHard", 5},
                                  {"CollectPie", 6},      {"SpendPie", 7},     {"CollectSoft", 8},
                                  {"UpgradeCard", 9},     {"UpgradeFarm", 10}, {"UpgradeFarms", 11},
                                  {"UpgradeManager", 12}, {"AdViews", 13},     {"CollectEventPie", 14}};

constexpr const char* pictures[] = {
    "Quest_icon_Hire_Manager",  "Quest_icon_Hire_Manager", "Quest_icon_Hire_Manager",
    "Quest_icon_cards",         "Quest_icon_Upgrade_farm", "Quest_icon_Hard",
    "Quest_icon_Earn_Rosettes", "Quest_icon_Rosette",      "Quest_icon_Soft",
    "Quest_icon_Upgrade_card",  "Quest_icon_Upgrade_farm", "Quest_icon_Upgrade_common",
    "Quest_icon_Upgrade_farm",  "Quest_icon_AD",           "mv_Quest_icon_Earn_Rosettes"};

}  // namespace

std::span<const EnumName> definitions::NamesOf(QuestIconType) { return iconNames; }

std::string definitions::GetQuestIconName(QuestIconType type, const std::string& viewName) {
    const bool ofBuilding = type == QuestIconType::PurchaseFarm || type == QuestIconType::UpgradeFarm ||
                            type == QuestIconType::UpgradeManager;
    return ofBuilding && !viewName.empty() ? viewName : pictures[static_cast<int>(type)];
}

void Quest::Visit(Fields& f) {
    f("_id", id)("_term", term)("_titleTerm", titleTerm)("_questIcon", questIcon);
    f("_questTrigger", questTrigger)("_reward", reward)("_durationTime", durationTime);
}
