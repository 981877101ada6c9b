#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"

// The effects of events end when their time is over. Their buttons disappear with them.
namespace gameevents {

using namespace world;

namespace {

template<class Effect>
class EffectCleanupSystem : public System {
public:
    explicit EffectCleanupSystem(GameWorld& game)
        : _over(game.Select(All<Effect>().template None<Timer>())) {}

    void Execute() override {
        for (const Entity effect : _over) {
            effect.Set<Cleanup>(true);
        }
    }

private:
    Group& _over;
};

}  // namespace

class BuildingDurationConstCleanupSystem final : public EffectCleanupSystem<BuildingDurationConstEvent> {
    using EffectCleanupSystem::EffectCleanupSystem;
};
class BuildingDurationMultiplierCleanupSystem final
    : public EffectCleanupSystem<BuildingDurationMultiplierEvent> {
    using EffectCleanupSystem::EffectCleanupSystem;
};
class BuildingProductionEventCleanUpSystem final
    : public EffectCleanupSystem<BuildingProductionIncreaseEvent> {
    using EffectCleanupSystem::EffectCleanupSystem;
};
class ConcreteBuildingIncreaseProductionCleanupSystem final
    : public EffectCleanupSystem<ConcreteBuildingProductionIncreaseEvent> {
    using EffectCleanupSystem::EffectCleanupSystem;
};

}  // namespace gameevents

using namespace gameevents;

template<>
Type Describe<BuildingDurationConstCleanupSystem>() {
    return Class<BuildingDurationConstCleanupSystem>("GameEvents.BuildingDurationConstCleanupSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingDurationMultiplierCleanupSystem>() {
    return Class<BuildingDurationMultiplierCleanupSystem>(
               "GameEvents.BuildingDurationMultiplierCleanupSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingProductionEventCleanUpSystem>() {
    return Class<BuildingProductionEventCleanUpSystem>("GameEvents.BuildingProductionEventCleanUpSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<ConcreteBuildingIncreaseProductionCleanupSystem>() {
    return Class<ConcreteBuildingIncreaseProductionCleanupSystem>(
               "GameEvents.ConcreteBuildingIncreaseProductionCleanupSystem")
        .Needs<GameWorld>();
}
