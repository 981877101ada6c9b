#pragma once

#include "engine/core/Geometry.h"

// Tells which taps come too late: when the window in front changes, taps already on their way were meant for
// what stood there before. If the window changed by itself, all taps of the next moment are late; if a tap
// asked for the change, only those that go on in the same place. A tap that leads back always counts, unless
// the same row of taps has just opened its window.
class LateTaps {
public:
    struct Tap {
        Vec2 place;
        bool drags = false;
        bool leadsBack = false;
    };

    void FrontChanges(bool isNew);  // true: a window comes that wasn't open before
    bool Add(const Tap& tap);       // returns whether it comes too late
    void EndFrame(float seconds);

private:
    Vec2 _place;            // of the last tap
    float _sinceTap = 0;    // in seconds
    bool _ledBack = false;  // the last tap led back

    // For this many more seconds these taps are late:
    float _all = 0;   // all but those that lead back
    float _row = 0;   // of these, only taps that go on in the same place
    float _back = 0;  // in such a row, also those that lead back
};
