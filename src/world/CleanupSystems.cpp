#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Visuals.h"

namespace world {

// Destroys entities that carry nothing but timers.
class TimerCleanupSystem final : public ReactiveSystem {
public:
    explicit TimerCleanupSystem(GameWorld& game) { changes.Watch(game.Select<Timer>()); }

private:
    bool Filter(Entity entity) const override {
        return entity.Alive() && entity.HasNothingBut<Timer, GlobalTimer>();
    }
    void React(std::span<const Entity> timers) override {
        for (const Entity entity : timers) {
            entity.Set<Cleanup>(true);
        }
    }
};

template<class W>
class CleanupOf : public ReactiveSystem {
public:
    explicit CleanupOf(W& world) { changes.Watch(world.template Select<Cleanup>()); }

private:
    bool Filter(Entity entity) const override { return entity.Has<Cleanup>(); }
    void React(std::span<const Entity> marked) override {
        for (const Entity entity : marked) {
            entity.Destroy();
        }
    }
};

class GameCleanupSystem final : public CleanupOf<GameWorld> {
    using CleanupOf::CleanupOf;
};
class InputCleanupSystem final : public CleanupOf<InputWorld> {
    using CleanupOf::CleanupOf;
};
class VisualsCleanupSystem final : public CleanupOf<VisualsWorld> {
    using CleanupOf::CleanupOf;
};

class SceneObjectCleanupSystem final : public System {
public:
    explicit SceneObjectCleanupSystem(VisualsWorld& visuals)
        : _objects(visuals.Select(All<SceneObject>().None<Cleanup>())) {}

    void CleanUp() override {
        for (const Entity entity : _objects) {
            if (!entity.Get<SceneObject>().object) {
                entity.Remove<SceneObject>();
                entity.Set<Cleanup>(true);
            }
        }
    }

private:
    Group& _objects;
};

}  // namespace world

using namespace world;

template<>
Type Describe<TimerCleanupSystem>() {
    return Class<TimerCleanupSystem>("World.TimerCleanupSystem").Needs<GameWorld>();
}
template<>
Type Describe<GameCleanupSystem>() {
    return Class<GameCleanupSystem>("World.GameCleanupSystem").Needs<GameWorld>();
}
template<>
Type Describe<InputCleanupSystem>() {
    return Class<InputCleanupSystem>("World.InputCleanupSystem").Needs<InputWorld>();
}
template<>
Type Describe<VisualsCleanupSystem>() {
    return Class<VisualsCleanupSystem>("World.VisualsCleanupSystem").Needs<VisualsWorld>();
}
template<>
Type Describe<SceneObjectCleanupSystem>() {
    return Class<SceneObjectCleanupSystem>("World.SceneObjectCleanupSystem").Needs<VisualsWorld>();
}
