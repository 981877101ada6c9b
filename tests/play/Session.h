#pragma once

#include "Machine.h"
#include "workbench/Session.h"

namespace play {

// A run of the game that brings a test to where it begins, and where nobody calls unasked:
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

    // Until the player can play; false when that doesn't come within a minute. He knows his way around: the
    // tutorial is behind him.
    bool ToFarm();
    bool ToTutorial();         // the same for somebody who is new
    void LeaveFor(int level);  // ToFarm arrives there
};

}  // namespace play
