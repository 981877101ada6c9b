#pragma once

namespace world {

struct Money {
    double coins = 0;
    double gems = 0;
    double pies = 0;
    double eventPies = 0;
};

// The player has it, but no counter tells him before he has opened them.
struct InClosedChests {
    Money value;
};

}  // namespace world
