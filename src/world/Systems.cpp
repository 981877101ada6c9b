#include "world/Systems.h"

#include "engine/core/Type.h"

namespace world {

class ActionSystem;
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

}  // namespace world

TypeList world::Systems() {
    return TypeList()
        .Add<TickSystem, TimerSystem, GlobalTimerSystem, VisualsTickSystem, VisualsTimerSystem>()
        .Add<ActionSystem, TransformMovePositionSystem, GameSerializationEcsSystem>()
        .Add<TimerCleanupSystem, GameCleanupSystem, InputCleanupSystem, VisualsCleanupSystem>()
        .Add<SceneObjectCleanupSystem>();
}
