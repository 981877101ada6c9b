#include "engine/stage/BackStop.h"

#include "engine/stage/Object.h"
#include "engine/stage/Stage.h"

void BackStop::Enabled() { ++Owner().OnStage().backStops; }
void BackStop::Disabled() { --Owner().OnStage().backStops; }

template<>
Type Describe<BackStop>() {
    return Class<BackStop>("Engine.BackStop");
}
