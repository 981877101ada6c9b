#pragma once

#include "definitions/IReward.h"

#include <map>
#include <string>

class Preferences;

namespace economy {

// What the player is buying in the store, until the store has answered. It may do so in a later run, when
// nobody remembers which manager the cards were for. InappFinanceProcessor hears the answer and delivers.
class PendingPurchases {
public:
    explicit PendingPurchases(Preferences& preferences);

    void Add(const std::string& productId, definitions::Reward reward);  // null when the buyer grants it
    void Remove(const std::string& productId);
    definitions::Reward RewardFor(const std::string& productId) const;

private:
    void Save() const;  // reaches the disk at once

    Preferences& _preferences;
    std::map<std::string, definitions::Reward> _rewards;  // by their products
};

}  // namespace economy
