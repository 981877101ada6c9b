#pragma once

#include "shell/DefinitionsHolder.h"

class Folder;

namespace workbench {

struct Luggage;

// Plays cities by their real rules and data, but without a screen and as fast as the machine can, and prints
// what a player would experience. This shows designers whether the numbers are right.
class EconomyTool {
public:
    struct Options {
        int city = 0;              // 0 plays all of the campaign
        double hours = 48;         // at most, in each
        int seed = 0;              // of the player's luck
        bool thoughtless = false;  // the player buys what is cheapest
    };

    explicit EconomyTool(const Folder& documents);

    // Returns the program's exit code.
    int Play(const Options& options);

private:
    Luggage PlayCity(int city, const Options& options, const Luggage& luggage, bool isShown);

    shell::DefinitionsHolder _definitions;
};

}  // namespace workbench
