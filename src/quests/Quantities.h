#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/Callback.h"

#include <cstddef>
#include <string_view>
#include <variant>
#include <vector>

class Lifetime;

namespace world {
class GameWorld;
}

// Quantities of the world that can be asked for by name: levels, money, cards, news. Goals count them, and
// other code can watch them, too. One that concerns a single building or manager has its number or id in
// parentheses: "UpgradeBuildingTrigger(2)".
namespace quests {

using Amount = std::variant<int, double, BigInt>;
using Amounts = std::vector<Amount>;

// Tells the present amount and then each new one, during the change that causes it. Unknown names throw.
void Watch(Lifetime& life, world::GameWorld& game, std::string_view quantity,
           Callback<void(const Amount&)> tell);
Amounts Read(world::GameWorld& game, std::string_view quantity);  // only what `Watch` tells first

std::string_view NameOf(std::string_view quantity);       // without the part in parentheses
std::string_view ParameterOf(std::string_view quantity);  // that part; empty when there is none
std::size_t KindOf(std::string_view quantity);            // the index of its type in `Amount`

// Whether goals for it count as reached at this moment, whatever the amount and the target.
bool IsWaived(const world::GameWorld& game, std::string_view quantity);

}  // namespace quests
