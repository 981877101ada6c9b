#pragma once

#include "definitions/Shop.h"
#include "offers/IFaceOffers.h"

class Group;

namespace economy {
class LevelsService;
struct SessionDataStorage;
}  // namespace economy
namespace shop {
class IShopCatalogue;
}
namespace world {
class GameWorld;
}

namespace offers {

// Chooses the offers that come forward by themselves at the next quiet moment: each once in a run of the
// program, unless there is a special reason.
class OfferToFaceController final : public IFaceOffers {
public:
    OfferToFaceController(world::GameWorld& game, const shop::IShopCatalogue& catalogue,
                          const economy::LevelsService& levels, economy::SessionDataStorage& session);

    // The starter pack, else the offer of the town.
    void ForceShowLevelOfferToFace(bool onlyOnce);

    // One that holds what the player lacks.
    void TryShowToFaceOffer(const definitions::IPrice& missing) override;

private:
    bool CheckAndAdd(const definitions::ShopItemModel& item, bool onlyOnce);

    world::GameWorld& _game;
    const shop::IShopCatalogue& _catalogue;
    const economy::LevelsService& _levels;
    economy::SessionDataStorage& _session;
    Group& _onScreen;  // neither has come forward in this visit
    Group& _packs;
};

bool Holds(const definitions::PackReward& pack, const definitions::IPrice& missing);

}  // namespace offers
