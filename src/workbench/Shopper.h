#pragma once

#include "engine/entity/Entity.h"

#include <optional>
#include <vector>

class Group;
class Scope;

namespace definitions {
struct Quest;
}  // namespace definitions
namespace economy {
class BuildingsUpgradeController;
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy
namespace world {
class GameWorld;
}

namespace workbench {

enum class Buys {
    WhatPays,     // first what the chain or a quest needs
    TheCheapest,  // whatever it is good for
};

struct ShoppingHabit {
    Buys buys = Buys::WhatPays;
    bool raisesManagers = true;  // unprompted, not only for a quest
};

// An attentive player in one town, who taps what is ready, and decides what to buy next or to save for.
class Shopper {
public:
    Shopper(Scope& level, ShoppingHabit habit);

    void TapWhatIsReady();

    enum class What { Open, Upgrade, Hire, RaiseManager };
    struct Purchase {
        What what;
        int building;  // its number; -1 for a manager's level
    };
    std::optional<Purchase> Buy(const std::vector<const definitions::Quest*>& quests);

    double RealRate() const;  // coins per second, as the chain allows

private:
    std::optional<double> PriceOfManager(Entity building) const;  // when one can be hired
    void Hire(Entity building, double price);

    // These return true when the player has decided to buy something or to save for it.
    bool Hire(double income);
    bool BalanceTheChain(double income);
    bool FollowAQuest(const definitions::Quest& quest, double income);
    bool BuyTheBest(double income);
    bool BuyTheCheapest();

    bool RaiseAManager();
    bool Buy(Entity building);  // its next level, or the building itself
    void Note(What what, Entity building);

    Entity Building(int number) const;
    double Coins() const;
    double PriceToOpen(Entity building) const;
    double PriceOf(Entity building, int levels = 1) const;
    double RateOf(Entity farm, int level) const;

    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _tracker;
    economy::BuildingsUpgradeController& _upgrades;
    Group& _buildings;
    const ShoppingHabit _habit;
    std::optional<Purchase> _bought;
};

}  // namespace workbench
