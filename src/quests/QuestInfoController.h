#pragma once

#include "definitions/IReward.h"
#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

namespace chests {
class ChestForecast;
}
namespace shell {
class DefinitionsHolder;
}

namespace world {
class GameWorld;
}

namespace quests {

class GoalGuide;
class ILevelQuests;
class Quest;
class QuestInfoView;

// Answers a tap on a quest, as the data decides: with a window about it, or at once with the reward if the
// quest is done and the way to its goal if it isn't.
class QuestInfoController {
public:
    QuestInfoController(const shell::DefinitionsHolder& definitions, ILevelQuests& quests, GoalGuide& guide,
                        const chests::ChestForecast& forecast, shell::ViewContainer<QuestInfoView> view,
                        world::GameWorld& game);

    // Done when the player is through with it.
    Promise<> Init(Lifetime& visit, Quest& quest);
    void Dispose();

private:
    Promise<> ShowWindow(Lifetime& visit, Quest& quest);
    void LeadToGoal(const Quest& quest);

    ILevelQuests& _quests;
    GoalGuide& _guide;
    const chests::ChestForecast& _forecast;
    shell::ViewContainer<QuestInfoView> _view;
    world::GameWorld& _game;
    const bool _globalQuestsDetailedInformation;
    Deferred<> _closed;
};

// How many pies, manager cards and collection items a reward holds, for a preview.
struct RewardTexts {
    std::string pies;
    std::string cards;
    std::string collectionItems;
};
RewardTexts Preview(const definitions::IReward& reward, const chests::ChestForecast& forecast);

}  // namespace quests
