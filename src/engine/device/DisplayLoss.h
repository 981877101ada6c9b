#pragma once

#include "engine/core/Callback.h"

// Some displays end the program when they go away, from within any call that draws or asks for events. This
// is called before; an empty callback takes it back.
void OnDisplayLoss(Callback<void()> lastWork);
