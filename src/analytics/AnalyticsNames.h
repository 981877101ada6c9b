#pragma once

#include <string>

class Preferences;

namespace definitions {
struct BaseBuildingModel;
}

namespace analytics {

// The names that the services outside have for things in the game.
std::string GetQuestId(int levelIndex, int id);     // 2 and 7: "002_007"
std::string GetBuildingId(int levelIndex, int id);  // 2 and 3: "002_03"
std::string GetAnalyticsName(const definitions::BaseBuildingModel& building);

// Whether the player has ever paid with real money on this device.
bool HasPurchases(const Preferences& preferences);
void SetHasPurchases(Preferences& preferences, bool hasPurchases);

}  // namespace analytics
