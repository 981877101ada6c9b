#pragma once

#include <string>

namespace definitions {

struct IReward;

enum class Counter { None, Coins, Gems, Pies, Cards };

// What players see of a kind of reward. Its picture is its own: IReward::ViewId.
struct RewardLook {
    const char* term = "";            // its name, where the data gives none
    const char* noticeTerm = "";      // the title of the news that it was won
    const char* smallPicture = "";    // on the card of a quest
    Counter counter = Counter::None;  // on the main screen, into which it flies; cards to the managers
    int order = 100;                  // among others, the least first
    bool hasPlainCard = false;        // picture, name and amount, as money has
};
const RewardLook& LookOf(const IReward& reward);

// How much of it there is, and that as players read it: 0 and "" for what isn't counted, such as a chest.
double AmountOf(const IReward& reward);
std::string AmountText(const IReward& reward);

}  // namespace definitions
