#include "world/Classes.h"

#include "engine/core/Type.h"

namespace world {

class ActionSystem;
class EcsRunner;
class GameCleanupSystem;
class GameSerializationEcsSystem;
class GlobalTimerSystem;
class InputCleanupSystem;
class SceneObjectCleanupSystem;
class TickSystem;
class TimerCleanupSystem;
class TimerSystem;
class TransformMovePositionSystem;
class VisualsCleanupSystem;
class VisualsTickSystem;
class VisualsTimerSystem;
struct FrameStep;

}  // namespace world

TypeList world::Classes() {
    return TypeList()
        .Add<EcsRunner, FrameStep>()
        .Add<TickSystem, TimerSystem, GlobalTimerSystem, VisualsTickSystem, VisualsTimerSystem>()
        .Add<ActionSystem, TransformMovePositionSystem, GameSerializationEcsSystem>()
        .Add<TimerCleanupSystem, GameCleanupSystem, InputCleanupSystem, VisualsCleanupSystem>()
        .Add<SceneObjectCleanupSystem>();
}
