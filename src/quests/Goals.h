#pragma once

#include <string>
#include <string_view>

class Localisation;

namespace definitions {
struct IQuestTrigger;
}

namespace world {
class GameWorld;
}

namespace quests {

// Whether a goal is reached at this moment.
bool IsReached(const definitions::IQuestTrigger& goal, world::GameWorld& game);

// A text with the goal's target or building in it.
std::string GetTranslation(const definitions::IQuestTrigger& goal, std::string_view term,
                           world::GameWorld& game, const Localisation& texts);

}  // namespace quests
