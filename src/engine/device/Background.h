#pragma once

#include "engine/core/Callback.h"

#include <memory>

// A second thread for what would hold up the screen, such as writing to the disk. Work is done one after
// another, in the order in which it was asked for. It must not touch anything that the main thread uses
// meanwhile.
class Background {
public:
    Background();
    ~Background();  // finishes first

    void Run(Callback<void()> work);

    // Returns when all is done: before the program stops or is set aside.
    void Finish();

private:
    struct Thread;
    std::unique_ptr<Thread> _thread;
};
