#pragma once

#include "engine/entity/System.h"

namespace world {
class GameWorld;
}

namespace economy {

// What it costs to hire the manager who lets a building run by itself: the price in the data, times the
// factors of its town and its managers. It is computed once, when all of them are known, and then stays.
class ManagerAutoPriceInitializeSystem final : public ReactiveSystem {
public:
    explicit ManagerAutoPriceInitializeSystem(world::GameWorld& game);

    void InitializeAfterSystemsUpdated();  // after the first passes of a level

private:
    bool Filter(Entity building) const override;
    void React(std::span<const Entity> buildings) override;
    static void SetPrice(Entity building);

    Group& _buildings;
    bool _started = false;
};

}  // namespace economy
