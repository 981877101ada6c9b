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

// What the world can be asked for by name: levels, money, cards, news. Goals count it, and whoever else wants
// to hear of it can. Of one building or manager it has that one's number or id behind it:
// "UpgradeBuildingTrigger(2)".
namespace quests {

using Amount = std::variant<int, double, BigInt>;
using Amounts = std::vector<Amount>;

// Tells the amount of this moment and then each new one, inside the change that makes it. Fails for a name
// that nobody knows.
void Watch(Lifetime& life, world::GameWorld& game, std::string_view quantity,
           Callback<void(const Amount&)> tell);
Amounts Read(world::GameWorld& game, std::string_view quantity);  // only what `Watch` tells first

std::string_view NameOf(std::string_view quantity);       // without the part in parentheses
std::string_view ParameterOf(std::string_view quantity);  // that part; empty when there is none
std::size_t KindOf(std::string_view quantity);            // the place of its amounts in `Amount`

// Whether it counts as met at this moment, whatever its amount and the target.
bool IsWaived(const world::GameWorld& game, std::string_view quantity);

}  // namespace quests
