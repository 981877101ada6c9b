#pragma once

#include "definitions/IReward.h"

#include <map>
#include <string>

class Preferences;

namespace world {
class EcsWorlds;
}

namespace economy {

// What the player is buying in the store, until the store has answered. The answer may come more than once,
// and in a later run, when nothing else remembers which manager the cards were for. InappFinanceProcessor
// receives it and delivers the goods.
class PendingPurchases {
public:
    PendingPurchases(Preferences& preferences, const world::EcsWorlds& worlds);

    void Add(const std::string& productId, definitions::Reward reward);  // null when the buyer grants it
    // Forgets what was added last. The same product may stand for other cards each time, so an earlier
    // payment for it that is still pending keeps its own.
    void Remove(const std::string& productId);
    bool HasEarlier(const std::string& productId) const { return _earlier.contains(productId); }
    definitions::Reward RewardFor(const std::string& productId) const;

    // By the number of the payment, which is kept in the same save as the goods.
    bool IsGranted(const std::string& transaction) const;
    void MarkGranted(const std::string& transaction);

private:
    void Save() const;  // reaches the disk at once

    Preferences& _preferences;
    const world::EcsWorlds& _worlds;
    std::map<std::string, definitions::Reward> _rewards;  // by their products
    std::map<std::string, definitions::Reward> _earlier;  // replaced in _rewards, but not delivered yet
};

}  // namespace economy
