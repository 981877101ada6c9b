#pragma once

#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "engine/entity/Entity.h"
#include "offers/IFaceOffers.h"
#include "states/IInterruption.h"

class Group;

namespace definitions {
struct PackReward;
}
namespace economy {
class IFinanceProcessor;
class LevelsService;
}  // namespace economy
namespace world {
class GameWorld;
}

namespace offers {

class PackTiming;

// Opens packs of the main screen by itself, as a tap on their icons would: one that has just what the player
// lacked, one whose time is over, the starter pack, or else that of the town.
class OfferToFaceController final : public IFaceOffers, public states::IInterruption {
public:
    OfferToFaceController(world::GameWorld& game, const economy::LevelsService& levels,
                          const PackTiming& timing, Later<economy::IFinanceProcessor> finance);

    void TryShowToFaceOffer(definitions::Price missing) override;

    Turn Waits() override;
    void Come() override;

private:
    Entity Next() const;
    int RankOf(Entity pack) const;
    bool MayCome(Entity pack) const;
    void Forget();  // what the player lacked

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const PackTiming& _timing;
    Later<economy::IFinanceProcessor> _finance;
    Group& _packs;
    definitions::Price _missing;  // what the player lacked a moment ago; else null
};

bool Holds(const definitions::PackReward& pack, const definitions::IPrice& missing);

}  // namespace offers
