#pragma once

#include "Machine.h"
#include "workbench/Session.h"

namespace play {

// A run of the game that brings a test to where it begins:
//
//     Machine machine;
//     Session run(machine);
//     run.ToFarm();           // a new player in the first city
//     run.Play(60);           // seconds
//     EXPECT_EQ(run.Game().Get<SoftCurrency>().value, 120);
class Session : public workbench::Session {
public:
    using workbench::Session::Session;

    // Until the player can play; false when that doesn't come within a minute. He knows his way around: the
    // tutorial is behind him.
    bool ToFarm();
    bool ToTutorial();         // the same for somebody who is new
    void LeaveFor(int level);  // ToFarm arrives there

    bool hasNewOffers = false;   // which come forward by themselves on the way to the farm
    bool hasDailyBonus = false;  // which waits there once a day
    bool hasNewEvent = false;    // which introduces itself there
};

}  // namespace play
