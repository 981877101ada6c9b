#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace economy {

using namespace world;

namespace {

enum class Counts { Earned, Spent };

// Adds up, for quests, what the player has earned or spent: all that enters or leaves a balance, including
// what was in a chest.
template<class Balance, class Total, Counts counts>
class TotalSystem : public System {
public:
    // Subscribes before Initialise, because the train pays at the very beginning of a level.
    TotalSystem(Lifetime& life, GameWorld& game) {
        game.Select<Balance>().updated.Subscribe(life, [&game](const Change& change) {
            const auto& before = change.Before<Balance>()->value;
            const auto& after = change.After<Balance>()->value;
            const auto by = counts == Counts::Earned ? after - before : before - after;
            if (by > 0) {
                Increase<Total>(game, by);
            }
        });
    }
};

}  // namespace

class EarningSoftUpdateSystem final : public TotalSystem<SoftCurrency, EarnedSoft, Counts::Earned> {
    using TotalSystem::TotalSystem;
};
class EarningPieUpdateSystem final : public TotalSystem<PieCurrency, EarnedPie, Counts::Earned> {
    using TotalSystem::TotalSystem;
};
class EarningEventPieUpdateSystem final
    : public TotalSystem<ThematicEventPieCurrency, EarnedEventPie, Counts::Earned> {
    using TotalSystem::TotalSystem;
};
class SpentPieUpdateSystem final : public TotalSystem<PieCurrency, SpentPie, Counts::Spent> {
    using TotalSystem::TotalSystem;
};
class SpentSoftUpdateSystem final : public TotalSystem<SoftCurrency, SpentSoft, Counts::Spent> {
    using TotalSystem::TotalSystem;
};
class SpentEventPieUpdateSystem final
    : public TotalSystem<ThematicEventPieCurrency, SpentEventPie, Counts::Spent> {
    using TotalSystem::TotalSystem;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<EarningSoftUpdateSystem>() {
    return Class<EarningSoftUpdateSystem>("Economy.EarningSoftUpdateSystem").Needs<Lifetime, GameWorld>();
}
template<>
Type Describe<EarningPieUpdateSystem>() {
    return Class<EarningPieUpdateSystem>("Economy.EarningPieUpdateSystem").Needs<Lifetime, GameWorld>();
}
template<>
Type Describe<EarningEventPieUpdateSystem>() {
    return Class<EarningEventPieUpdateSystem>("Economy.EarningEventPieUpdateSystem")
        .Needs<Lifetime, GameWorld>();
}
template<>
Type Describe<SpentPieUpdateSystem>() {
    return Class<SpentPieUpdateSystem>("Economy.SpentPieUpdateSystem").Needs<Lifetime, GameWorld>();
}
template<>
Type Describe<SpentSoftUpdateSystem>() {
    return Class<SpentSoftUpdateSystem>("Economy.SpentSoftUpdateSystem").Needs<Lifetime, GameWorld>();
}
template<>
Type Describe<SpentEventPieUpdateSystem>() {
    return Class<SpentEventPieUpdateSystem>("Economy.SpentEventPieUpdateSystem").Needs<Lifetime, GameWorld>();
}
