#pragma once

#include "definitions/IReward.h"
#include "engine/core/Lifetime.h"
#include "quests/Goal.h"
#include "workbench/Shopper.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class IRandom;
class Scope;

namespace economy {
class IFinanceProcessor;
}
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace workbench {

// Managers and pies, which a player takes from town to town.
struct Luggage {
    struct Cards {
        int level = 0;
        int count = 0;
    };
    std::map<std::string, Cards> managers;
    double pies = 0;
};

// Plays one town in one sitting, by its rules alone. The only gifts are the rewards of quests, so players of
// the whole game are faster.
class EconomyPlayer {
public:
    EconomyPlayer(Scope& level, const Luggage& luggage, IRandom& luck, ShoppingHabit habit);

    void Play(double seconds);  // that have gone by since the last call
    bool HasFinished() const { return _questsDone >= _questsNeeded; }
    Luggage Pack() const;

    struct Purchase : Shopper::Purchase {
        double time;
    };
    const std::vector<Purchase>& Purchases() const { return _purchases; }
    double RealRate() const { return _shopper.RealRate(); }
    int QuestsDone() const { return _questsDone; }
    double Now() const { return _now; }

private:
    struct Quest {
        Quest(const definitions::Quest& quest, const definitions::IQuestTrigger& trigger,
              world::GameWorld& game)
            : model(quest), goal(trigger, game) {}

        const definitions::Quest& model;
        quests::Goal goal;
        bool started = false;
        bool reached = false;
        bool done = false;
        Lifetime life;
    };

    void CheckQuests();
    std::vector<Quest*> ShownQuests();
    void Grant(const definitions::Reward& reward);

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    economy::IFinanceProcessor& _finance;
    IRandom& _luck;
    Shopper _shopper;

    std::vector<std::unique_ptr<Quest>> _quests;
    int _questsNeeded = 0;
    int _questsDone = 0;
    double _now = 0;
    double _nextPurchase = 0;
    std::vector<Purchase> _purchases;
};

}  // namespace workbench
