#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Geometry.h"
#include "engine/stage/Ref.h"

class Object;

// Components that entities of all kinds share: for time, their state, and saving.
namespace world {

struct Tick {  // in seconds; replaced once a frame, so that systems that watch it run once a frame
    float deltaTime;
};
struct Pause {};  // Tick isn't replaced

// These count down, in seconds, and are removed when they are over: a wait has ended when its timer is gone.
// The max is for showing the progress.
struct Timer {  // saved; after an absence, the rules count it down in steps
    float current;
    float max;
};
struct NonSerializableTimer {
    float current;
    float max;
};
struct GlobalTimer {  // saved; an absence is subtracted from it in one go
    double current;   // a float that holds days can't count single frames
    float max;
};
struct TimerPaused {};  // stops the first two

// Called when the entity's NonSerializableTimer is gone. Then the entity is destroyed.
struct Action {
    Callback<void()> action;
};

struct Cleanup {};        // the entity is destroyed at the end of this pass
struct AvailableOpen {};  // can be opened now
struct Opening {};        // is being opened
struct Opened {};         // bought, unlocked, available
struct Closed {};
struct Complete {};
struct New {};  // the player hasn't seen it yet
struct Active {};
struct Processing {};        // its view is being loaded
struct CollectRequested {};  // its contents have been asked for
struct RequiredChangeVisible {};
struct ViewVisible {};
struct ViewHidden {};

struct SerializationAllowed {};  // what happens in the level is saved
struct GlobalSerializationTime {
    DateTime value;
};
struct MissionSerializationTime {  // of the city
    DateTime value;
};
// From the loading of a save until the player is welcomed back. Saves made meanwhile keep both times, or the
// earnings of the absence would be lost. The code that welcomes the player removes it first.
struct WelcomeBackPending {};
// Seconds of absence that couldn't be made up for yet, such as during a scene. Saves set both times above
// back by as much, so that none of it is lost if the game ends first.
struct MissedAbsence {
    double value;
};

struct WorldPosition {
    Vec2 value;
};
struct Transform {  // follows the position
    Ref<Object> value;
};

}  // namespace world
