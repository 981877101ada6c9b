#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Geometry.h"
#include "engine/stage/Ref.h"

class Object;

// What entities of all kinds have in common: time, marks of their life, and what decides about saving.
namespace world {

struct Tick {  // in seconds; replaced once a frame, so that what waits for it runs once a frame
    float deltaTime;
};
struct Pause {};  // Tick stays what it is

// These count down, in seconds, and are removed when they are over: a wait has ended when its timer is gone.
// The greatest value is for those who show the progress.
struct Timer {  // saved; an absence is played after it
    float current;
    float max;
};
struct NonSerializableTimer {
    float current;
    float max;
};
struct GlobalTimer {  // saved; an absence is taken off it in one go
    double current;   // a float that holds days can't count single frames
    float max;
};
struct TimerPaused {};  // stops the first two

// Called when the entity's NonSerializableTimer is gone. The entity goes with it.
struct Action {
    Callback<void()> action;
};

struct Cleanup {};        // the entity is destroyed at the end of this pass
struct AvailableOpen {};  // can be opened now
struct Opening {};        // is on its way to that
struct Opened {};         // bought, unlocked, available
struct Closed {};
struct Complete {};
struct New {};  // the player hasn't seen it yet
struct Active {};
struct Processing {};        // its view is being loaded
struct CollectRequested {};  // somebody wants what it holds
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
// From the moment when a save was loaded until the player is welcomed back. What is saved meanwhile keeps
// both times, or his earnings while away would be lost. Whoever welcomes him removes it first.
struct WelcomeBackPending {};
// Seconds for which the player was away while nothing could make up for it, such as during a scene. Both
// times above lie so much earlier, so that it isn't lost either when the game ends before.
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
