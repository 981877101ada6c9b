#pragma once

#include "engine/core/Callback.h"

// Makes the call at the end of the current frame, on the main thread. For work that must not happen in the
// middle of another call: ending the scope one is in, cancelling a flow's wait, reporting a failure that
// nobody looked at. Other threads hand over their results this way, too.
void AtFrameEnd(Callback<void()> call);

bool OnMainThread();
int FrameNumber();  // of the current frame; the first is 0

// Called by the main loop, and by tests that step time by hand. Makes the waiting calls, and those that they
// ask for in turn.
void EndFrame();
