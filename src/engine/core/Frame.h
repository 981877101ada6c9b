#pragma once

#include "engine/core/Callback.h"

// The end of the running frame, on the main thread. What must not happen in the middle of a call waits here:
// ending the scope one stands in, telling a flow that what it waited for is gone, reporting a failure that
// nobody looked at. It is also where another thread hands over what it has done.
void AtFrameEnd(Callback<void()> call);

bool OnMainThread();
int FrameNumber();  // of the running one; the first is 0

// Called by the main loop, and by tests that step time by hand. Runs what was asked for, and what that asks
// for in turn.
void EndFrame();
