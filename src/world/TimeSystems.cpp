#include "engine/core/Failure.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "engine/stage/Object.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

namespace world {

// Lets the time of a frame pass. Since Tick is replaced every time, systems that watch it run once a frame.
template<class W>
class TickOf : public System {
public:
    TickOf(W& world, const FrameStep& step) : _world(world), _step(step) {}

    void Initialise() override { _world.template Replace<Tick>(0.f); }
    void Execute() override {
        if (!_world.template Has<Pause>()) {
            _world.template Replace<Tick>(_step.seconds);
        }
    }

private:
    W& _world;
    const FrameStep& _step;
};

class TickSystem final : public TickOf<GameWorld> {
    using TickOf::TickOf;
};
class VisualsTickSystem final : public TickOf<VisualsWorld> {
    using TickOf::TickOf;
};

namespace {

template<class T>
void CountDown(const Group& timers, float step) {
    for (const Entity entity : timers) {
        const T* timer = entity.Try<T>();
        if (!timer) {
            continue;
        }
        if (const auto left = timer->current - step; left > 0) {
            entity.Replace<T>(left, timer->max);
        } else {
            entity.Remove<T>();
        }
    }
}

}  // namespace

// Waits and boosts run while the game isn't paused. After an absence, the rules count them down in steps.
class TimerSystem final : public ReactiveSystem {
public:
    explicit TimerSystem(GameWorld& game)
        : _game(game),
          _timers(game.Select(All<Timer>().None<TimerPaused>())),
          _others(game.Select(All<NonSerializableTimer>().None<TimerPaused>())) {
        changes.Watch(game.Select<Tick>());
    }

private:
    void React(std::span<const Entity>) override {
        const float step = _game.Get<Tick>().deltaTime;
        CountDown<Timer>(_timers, step);
        CountDown<NonSerializableTimer>(_others, step);
    }

    GameWorld& _game;
    Group& _timers;
    Group& _others;
};

// Other waits, such as that for the next free chest. An absence is subtracted from them in one go.
class GlobalTimerSystem final : public ReactiveSystem {
public:
    explicit GlobalTimerSystem(GameWorld& game) : _game(game), _timers(game.Select<GlobalTimer>()) {
        changes.Watch(game.Select<Tick>());
    }

private:
    void React(std::span<const Entity>) override {
        CountDown<GlobalTimer>(_timers, _game.Get<Tick>().deltaTime);
    }

    GameWorld& _game;
    Group& _timers;
};

class VisualsTimerSystem final : public ReactiveSystem {
public:
    explicit VisualsTimerSystem(VisualsWorld& visuals)
        : _visuals(visuals), _timers(visuals.Select<NonSerializableTimer>()) {
        changes.Watch(visuals.Select<Tick>());
    }

private:
    void React(std::span<const Entity>) override {
        CountDown<NonSerializableTimer>(_timers, _visuals.Get<Tick>().deltaTime);
    }

    VisualsWorld& _visuals;
    Group& _timers;
};

// Runs delayed actions when their time has come.
class ActionSystem final : public System {
public:
    explicit ActionSystem(GameWorld& game) : _due(game.Select(All<Action>().None<NonSerializableTimer>())) {}

    void Execute() override {
        for (const Entity entity : _due) {
            if (const auto* due = entity.Try<Action>(); due && due->action) {
                Guarded("a delayed action", due->action);
            }
            if (entity.Alive()) {
                entity.Set<Cleanup>(true);
            }
        }
    }

private:
    Group& _due;
};

// Moves things on the screen, such as the cart, to where the rules say they are.
class TransformMovePositionSystem final : public System {
public:
    explicit TransformMovePositionSystem(GameWorld& game)
        : _moving(game.Select(All<WorldPosition, Transform>())) {}

    void Execute() override {
        for (const Entity entity : _moving) {
            const Vec2 position = entity.Get<WorldPosition>().value;
            Object* object = entity.Get<Transform>().value.Get();
            if (object && (object->WorldPosition() - position).Length() > 1e-5f) {
                object->SetWorldPosition(position);
            }
        }
    }

private:
    Group& _moving;
};

}  // namespace world

using namespace world;

template<>
Type Describe<TickSystem>() {
    return Class<TickSystem>("World.TickSystem").Needs<GameWorld, FrameStep>();
}
template<>
Type Describe<VisualsTickSystem>() {
    return Class<VisualsTickSystem>("World.VisualsTickSystem").Needs<VisualsWorld, FrameStep>();
}
template<>
Type Describe<TimerSystem>() {
    return Class<TimerSystem>("World.TimerSystem").Needs<GameWorld>();
}
template<>
Type Describe<GlobalTimerSystem>() {
    return Class<GlobalTimerSystem>("World.GlobalTimerSystem").Needs<GameWorld>();
}
template<>
Type Describe<VisualsTimerSystem>() {
    return Class<VisualsTimerSystem>("World.VisualsTimerSystem").Needs<VisualsWorld>();
}
template<>
Type Describe<ActionSystem>() {
    return Class<ActionSystem>("World.ActionSystem").Needs<GameWorld>();
}
template<>
Type Describe<TransformMovePositionSystem>() {
    return Class<TransformMovePositionSystem>("World.TransformMovePositionSystem").Needs<GameWorld>();
}
