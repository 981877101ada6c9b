#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace world {
class GameWorld;
}

namespace analytics {

// Which buildings a town has, and which of them work by themselves, as JSON with the names for statistics.
std::vector<std::pair<std::string, std::string>> BuildingsForReport(world::GameWorld& game);

// How far a player has come in the campaign: the number of the milestone that a quest stands for.
std::optional<int> MilestoneOfQuest(int levelId, int questId);

}  // namespace analytics
