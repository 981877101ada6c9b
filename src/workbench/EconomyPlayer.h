#pragma once

#include "definitions/IReward.h"
#include "engine/entity/Entity.h"
#include "quests/Goal.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Group;
class IRandom;
class Scope;

namespace definitions {
struct LevelModel;
}  // namespace definitions
namespace economy {
class BuildingsUpgradeController;
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy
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

enum class Buys {
    WhatPays,     // first what the chain or a quest needs
    TheCheapest,  // and never a card of a manager: who follows the game at all is faster
};

// An attentive player without a screen: he taps what is ready, buys one thing a second, takes what his quests
// bring, never pays and watches no video. Who does is faster.
class EconomyPlayer {
public:
    EconomyPlayer(Scope& level, const Luggage& luggage, IRandom& luck, Buys habit);

    void Play(double seconds);  // that have gone by since the last call
    bool HasFinished() const { return _questsDone >= _questsNeeded; }
    Luggage Pack() const;

    enum class What { Open, Upgrade, Hire };
    struct Purchase {
        double time;
        What what;
        int building;  // its number
    };
    const std::vector<Purchase>& Purchases() const { return _purchases; }
    double RealRate() const;  // coins in a second, as the chain allows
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

    void TapWhatIsReady(double seconds);
    void CheckQuests();
    std::vector<Quest*> ShownQuests();

    void Grant(const definitions::Reward& reward);

    // These return true when the player has made up his mind, to buy or to save.
    bool ShopOnce();
    std::optional<double> PriceOfManager(Entity building) const;  // when one can be hired
    void Hire(Entity building, double price);
    bool Hire(double income);
    bool BalanceTheChain(double income);
    bool FollowAQuest(double income);
    bool BuyTheBest(double income);
    bool BuyTheCheapest();

    bool UpgradeAManager();
    bool Buy(Entity building);  // its next level, or the building itself
    void Note(What what, Entity building);

    Entity Building(int number) const;
    double Coins() const;
    double PriceToOpen(Entity building) const;
    double PriceOf(Entity building, int levels = 1) const;
    double RateOf(Entity farm, int level) const;

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _tracker;
    economy::BuildingsUpgradeController& _upgrades;
    const definitions::LevelModel& _town;
    Group& _buildings;
    IRandom& _luck;
    const Buys _habit;

    std::vector<std::unique_ptr<Quest>> _quests;
    int _questsNeeded = 0;
    int _questsDone = 0;
    std::map<int, double> _waited;  // since a building is ready
    double _now = 0;
    double _nextPurchase = 0;
    std::vector<Purchase> _purchases;
};

}  // namespace workbench
