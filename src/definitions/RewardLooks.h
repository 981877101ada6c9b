#pragma once

#include <string>

namespace definitions {

struct IReward;

enum class Counter { None, Coins, Gems, Pies, Cards };

// What players see of a kind of reward. Its picture comes from the reward itself: IReward::ViewId.
struct RewardLook {
    const char* term = "";            // its name, where the data gives none
    const char* noticeTerm = "";      // the title of the notice that it was won
    const char* smallPicture = "";    // on the card of a quest
    Counter counter = Counter::None;  // on the main screen, where it flies to; cards fly to the managers
    int order = 100;                  // among other rewards, the lowest first
    bool hasPlainCard = false;        // picture, name and amount, as for money
};
const RewardLook& LookOf(const IReward& reward);

// How much a reward gives, as a number and as a text for players. 0 and "" for a reward that isn't counted,
// such as a chest.
double AmountOf(const IReward& reward);
std::string AmountText(const IReward& reward);

}  // namespace definitions
