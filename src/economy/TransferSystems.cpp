#include "economy/Numbers.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>
#include <cmath>

// Goods move from one holder to another over some seconds. Fractions of a unit wait in the delta.
namespace economy {

using namespace world;

namespace {

// How much moves in a frame. Uneven frames and rounding would often leave a little behind, and no train or
// cart should make a trip for that. So the last bit moves along.
double Portion(double usual, double stock, double room, double limit) {
    constexpr double lastBit = .02;
    constexpr double rounding = 1e-9;
    const double rest = std::min(stock, room);
    const double amount = rest - usual < limit * lastBit ? rest : usual;
    return stock - amount < limit * rounding ? stock : amount;
}

}  // namespace

class TransferAccumulatedResourcesSystem final : public System {
public:
    explicit TransferAccumulatedResourcesSystem(GameWorld& game)
        : _game(game), _transfers(game.Select(All<TransferAccumulatedResources, Timer>())) {}

    void Execute() override {
        const double time = _game.Get<Tick>().deltaTime;
        for (const Entity carrier : _transfers) {
            auto transfer = carrier.Get<TransferAccumulatedResources>();
            const Entity from = transfer.fromEntity;
            const double stock = StockOf(from).ToDouble() + ValueOf<DeltaAccumulatedProduct>(from);
            const double limit = transfer.limitResources.ToDouble();
            const double left = limit - transfer.collectedResources;
            if (stock <= 0 || left <= 0 || !transfer.toEntity.Alive()) {
                carrier.Remove<Timer>();
                continue;
            }
            const double amount = Portion(Finite(transfer.transferSpeed * time), stock, left, limit);
            Increase<DeltaAccumulatedProduct>(from, -amount);
            Increase<DeltaAccumulatedProduct>(transfer.toEntity, amount);
            transfer.collectedResources += amount;
            carrier.Replace<TransferAccumulatedResources>(std::move(transfer));
        }
    }

private:
    GameWorld& _game;
    Group& _transfers;
};

class DeltaAccumulatedProductSystem final : public System {
public:
    explicit DeltaAccumulatedProductSystem(GameWorld& game)
        : _holders(game.Select<DeltaAccumulatedProduct>()) {}

    void Execute() override {
        for (const Entity holder : _holders) {
            const double delta = holder.Get<DeltaAccumulatedProduct>().value;
            if (!(std::abs(delta) >= 0.7)) {
                continue;
            }
            const double whole = std::nearbyint(delta);  // halves go to the even neighbour
            const BigInt stock = StockOf(holder);
            const bool isAll = -whole >= stock.ToDouble();  // apart from digits that a double can't hold
            holder.Replace<AccumulatedProduct>(isAll ? BigInt() : stock + ToBigInteger(whole));
            holder.Replace<DeltaAccumulatedProduct>(delta - whole);
        }
    }

private:
    Group& _holders;
};

class TransferAccumulatedResourceCleanupSystem final : public System {
public:
    explicit TransferAccumulatedResourceCleanupSystem(GameWorld& game)
        : _game(game), _over(game.Select(All<TransferAccumulatedResources>().None<Timer>())) {}

    void Execute() override {
        for (const Entity carrier : _over) {
            const Entity to = carrier.Get<TransferAccumulatedResources>().toEntity;
            if (!_game.Has<TutorialPassed>() && to.Alive()) {  // a beginner's first trip brings something
                Increase<AccumulatedProduct>(to, 1);
            }
            carrier.Remove<TransferAccumulatedResources>();
            if (carrier.HasNothingBut<>()) {
                carrier.Destroy();
            }
        }
    }

private:
    GameWorld& _game;
    Group& _over;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<TransferAccumulatedResourcesSystem>() {
    return Class<TransferAccumulatedResourcesSystem>("Economy.TransferAccumulatedResourcesSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<DeltaAccumulatedProductSystem>() {
    return Class<DeltaAccumulatedProductSystem>("Economy.DeltaAccumulatedProductSystem").Needs<GameWorld>();
}
template<>
Type Describe<TransferAccumulatedResourceCleanupSystem>() {
    return Class<TransferAccumulatedResourceCleanupSystem>("Economy.TransferAccumulatedResourceCleanupSystem")
        .Needs<GameWorld>();
}
