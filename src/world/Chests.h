#pragma once

namespace world {

// The player has it, but no counter tells him before he has opened them.
template<class Currency>
struct InClosedChests {
    double value;
};

}  // namespace world
