#include "analytics/AnalyticsNames.h"

#include "definitions/Buildings.h"
#include "engine/device/Preferences.h"

#include <fmt/format.h>

namespace analytics {

namespace {

constexpr std::string_view hasPurchasesKey = "AnalyticsController.HasPurchases";

}  // namespace

std::string GetQuestId(int levelIndex, int id) { return fmt::format("{:03}_{:03}", levelIndex, id); }
std::string GetBuildingId(int levelIndex, int id) { return fmt::format("{:03}_{:02}", levelIndex, id); }

std::string GetAnalyticsName(const definitions::BaseBuildingModel& building) {
    constexpr std::string_view ending = "_farm";
    std::string name = building.viewName;
    for (auto at = name.find(ending); at != std::string::npos; at = name.find(ending, at)) {
        name.erase(at, ending.size());
    }
    return name;
}

bool HasPurchases(const Preferences& preferences) { return preferences.Int(hasPurchasesKey) == 1; }

void SetHasPurchases(Preferences& preferences, bool hasPurchases) {
    preferences.Set(hasPurchasesKey, hasPurchases ? 1 : 0);
}

}  // namespace analytics
