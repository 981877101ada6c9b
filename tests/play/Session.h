#pragma once

#include "Machine.h"
#include "workbench/Session.h"

namespace play {

// A run of the game that brings a test to its starting point. No offer, event or present opens by itself:
//
//     Machine machine;
//     Session run(machine);
//     run.ToFarm();           // a new player in the first city
//     run.Play(60);           // seconds
//     EXPECT_EQ(run.Game().Get<SoftCurrency>().value, 120);
class Session : public workbench::Session {
public:
    explicit Session(Machine& machine, std::unique_ptr<Window> window = nullptr)
        : workbench::Session(machine, std::move(window)) {
        hasInterruptions = false;
    }

    // Plays until the player is on the farm, and skips the tutorial. False when that takes more than a
    // minute.
    bool ToFarm();
    bool ToTutorial();         // the same without skipping it
    void LeaveFor(int level);  // ToFarm arrives there
};

}  // namespace play
