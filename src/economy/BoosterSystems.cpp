#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

#include <algorithm>

namespace economy {

using namespace world;

// A boost works from the moment when it has a time to run.
class BoosterActiveSystem final : public System {
public:
    explicit BoosterActiveSystem(GameWorld& game)
        : _begun(game.Select(All<Booster>().Any<Timer, InfinitiveBooster>().None<BoosterActive>())) {}

    void Execute() override {
        for (const Entity booster : _begun) {
            booster.Set<BoosterActive>(true);
        }
    }

private:
    Group& _begun;
};

// Makes one number of all boosters that run: those that are added up, times those that multiply.
class BoosterMultiplierUpdateSystem final : public ReactiveSystem {
public:
    explicit BoosterMultiplierUpdateSystem(GameWorld& game)
        : _game(game), _running(game.Select(All<Booster>().Any<Timer, InfinitiveBooster>())) {
        changes.Watch(_running, On::Both);
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }

    // A timer that counts down changes in every frame. The buildings, which are computed anew for each
    // replaced multiplier, need not hear of it.
    void Update() {
        const float multiplier = Summary();
        const auto* known = _game.Try<BoosterMultiplier>();
        if (!known || known->value != multiplier) {
            _game.Replace<BoosterMultiplier>(multiplier);
        }
    }

    float Summary() const {
        float sum = 0;
        float product = 1;
        for (const Entity booster : _running) {
            const Booster& boost = booster.Get<Booster>();
            boost.isMultiply ? product *= boost.value : sum += boost.value;
        }
        return std::max(sum, 1.f) * product;
    }

    GameWorld& _game;
    Group& _running;
};

// A boost ends with its time.
class BoosterActiveCleanUpSystem final : public System {
public:
    explicit BoosterActiveCleanUpSystem(GameWorld& game)
        : _over(game.Select(All<Booster, BoosterActive>().None<Timer, InfinitiveBooster>())) {}

    void Execute() override {
        for (const Entity booster : _over) {
            booster.Set<BoosterActive>(false);
        }
    }

private:
    Group& _over;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<BoosterActiveSystem>() {
    return Class<BoosterActiveSystem>("Economy.BoosterActiveSystem").Needs<GameWorld>();
}
template<>
Type Describe<BoosterMultiplierUpdateSystem>() {
    return Class<BoosterMultiplierUpdateSystem>("Economy.BoosterMultiplierUpdateSystem").Needs<GameWorld>();
}
template<>
Type Describe<BoosterActiveCleanUpSystem>() {
    return Class<BoosterActiveCleanUpSystem>("Economy.BoosterActiveCleanUpSystem").Needs<GameWorld>();
}
