#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

#include <algorithm>

namespace economy {

using namespace world;

// Marks boosts as active once they run.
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

// Combines all running boosters into one factor: the sum of those that add, times those that multiply.
class BoosterMultiplierUpdateSystem final : public ReactiveSystem {
public:
    explicit BoosterMultiplierUpdateSystem(GameWorld& game)
        : _game(game), _running(game.Select(All<Booster>().Any<Timer, InfinitiveBooster>())) {
        changes.Watch(_running, On::Both);
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }

    // A running timer changes in every frame. Each replaced multiplier recomputes the buildings, so it is
    // replaced only when its value changes.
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

// A boost ends when its time is up.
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
