#include "analytics/PlayerProgress.h"

#include "analytics/AnalyticsNames.h"
#include "engine/core/JsonNode.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"

#include <algorithm>
#include <map>

using namespace world;

namespace analytics {

namespace {

using Numbers = std::map<std::string, int>;  // of buildings; of two equal names the last one counts

// A record for each, so that the order is kept: [{"Milk":"2"},{"Wool":"4"}]
std::string ToJson(const Numbers& numbers) {
    std::string json = "[";
    for (const auto& [name, number] : numbers) {
        json += json.size() > 1 ? ",{" : "{";
        AppendQuoted(json, name);
        json += ":\"" + std::to_string(number) + "\"}";
    }
    return json + "]";
}

// The quests by which statistics tell how far a player has come.
struct Milestone {
    int number;
    int levelId;
    int questId;
};
constexpr Milestone milestones[] = {{3, 2, 9}, {4, 3, 1},  {5, 3, 7}, {6, 3, 10},
                                    {7, 4, 1}, {8, 4, 16}, {9, 5, 15}};

}  // namespace

std::vector<std::pair<std::string, std::string>> BuildingsForReport(GameWorld& game) {
    Numbers farms;
    for (const Entity building : game.Select(All<BuildingDefinition, BuildingNumber, Opened>())) {
        farms[GetAnalyticsName(*building.Get<BuildingDefinition>().model)] =
            building.Get<BuildingNumber>().value;
    }
    Numbers managers;
    for (const Entity building : game.Select(All<AutomationManager, BuildingNumber, Opened, Automation>())) {
        managers[building.Get<AutomationManager>().id] = building.Get<BuildingNumber>().value;
    }
    std::vector<std::pair<std::string, std::string>> report;
    if (!farms.empty()) {
        report.emplace_back("farmstate", ToJson(farms));
    }
    if (!managers.empty()) {
        report.emplace_back("managerstate", ToJson(managers));
    }
    return report;
}

std::optional<int> MilestoneOfQuest(int levelId, int questId) {
    const auto found = std::ranges::find_if(milestones, [=](const Milestone& milestone) {
        return milestone.levelId == levelId && milestone.questId == questId;
    });
    return found == std::end(milestones) ? std::nullopt : std::optional(found->number);
}

}  // namespace analytics
