#pragma once

#include "definitions/TutorialActions.h"
#include "engine/entity/Entity.h"

#include <string_view>

class Object;

namespace definitions {
struct IQuestTrigger;
}

namespace scene {
class BuildingView;
}

namespace world {
class GameWorld;
}

// Where a player can work towards a goal.
namespace quests {

struct GoalPlace {
    Entity building = {};  // dead when it isn't in the valley
    Object& (scene::BuildingView::*point)() const = nullptr;

    std::string_view screen = "";  // the name of its state
    std::string_view shopCategory = "";

    std::string_view fault = "";  // names the kinds of goal that lead nowhere
};
GoalPlace FindPlace(const definitions::IQuestTrigger& goal, world::GameWorld& game);

// The one tap that brings the player nearer to the goal.
struct GoalButton {
    Entity building = {};  // dead when there is none
    definitions::BuildingButtonEnum button{};
};
GoalButton FindButton(const definitions::IQuestTrigger& goal, world::GameWorld& game);

}  // namespace quests
