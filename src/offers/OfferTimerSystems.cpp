#include "definitions/ShopFilters.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "offers/PackTiming.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"

// The countdown of the starter pack and of a town's offer, which begins with the seconds that their entries
// in the shop's data name. When the time is over, an offer that the player has seen gets a last chance: it
// comes forward once more, unless they have seen it that day already. Then it is gone for good.
namespace offers {

using namespace definitions;
using namespace world;

namespace {

template<class Timed>
const Timed* TimedBy(const ShopItemModel& item) {
    return dynamic_cast<const Timed*>(item.viewFilter.get());
}

template<class Available, class Timed>
class CreateTimerSystem : public System {
public:
    CreateTimerSystem(GameWorld& game, const shop::IShopCatalogue& catalogue)
        : _game(game), _catalogue(catalogue) {}

    void Execute() override {
        const Entity offer = _game.EntityOf<Available>();
        if (!offer.Alive() || offer.Has<GlobalTimer>() || offer.Has<LastCall>() || _hasNone) {
            return;
        }
        for (const ShopItemModel* item : _catalogue.ShopItems()) {
            const auto* filter = TimedBy<Timed>(*item);
            if (filter && shop::IsVisible(*item, _game)) {
                const auto seconds = static_cast<float>(filter->secondsDuration);
                offer.Replace<GlobalTimer>(seconds, seconds);
                return;
            }
        }
        _hasNone = true;  // in this town; no need to look again in each frame
    }

private:
    GameWorld& _game;
    const shop::IShopCatalogue& _catalogue;
    bool _hasNone = false;
};

// Marks an offer whose time has run out, so that it can have its last chance. In an event's town, which has
// no such packs, it waits until the player is back.
template<class Available>
class TimerLastCallSystem : public ReactiveSystem {
public:
    explicit TimerLastCallSystem(GameWorld& game) { changes.Watch(game.Select<GlobalTimer>(), On::Removed); }

private:
    bool Filter(Entity offer) const override {
        return offer.Alive() && offer.Has<Available>() && !offer.Has<GlobalTimer>();
    }
    void React(std::span<const Entity> over) override { over.front().Set<LastCall>(true); }
};

}  // namespace

class StarterPackCreateTimerSystem final
    : public CreateTimerSystem<StarterPackAvailable, StarterPackTimerViewFilter> {
    using CreateTimerSystem::CreateTimerSystem;
};
class LevelOfferCreateTimerSystem final
    : public CreateTimerSystem<LevelOfferAvailable, LevelOfferTimerViewFilter> {
    using CreateTimerSystem::CreateTimerSystem;
};
class StarterPackTimerLastCallSystem final : public TimerLastCallSystem<StarterPackAvailable> {
    using TimerLastCallSystem::TimerLastCallSystem;
};
class LevelOfferTimerLastCallSystem final : public TimerLastCallSystem<LevelOfferAvailable> {
    using TimerLastCallSystem::TimerLastCallSystem;
};

// Ends an offer after its last chance: behind its window if it has come forward, at once if it won't. Only
// one offer waits at a time.
class DisableAvailableOffersAfterLastCallSystem final : public System {
public:
    DisableAvailableOffersAfterLastCallSystem(GameWorld& game, const PackTiming& timing)
        : _game(game), _timing(timing), _packs(game.Select<PackOffer>()) {}

    void Execute() override {
        const bool waits = EndAfterLastCall<StarterPackAvailable, StarterPackTimerViewFilter>(false);
        EndAfterLastCall<LevelOfferAvailable, LevelOfferTimerViewFilter>(waits);
    }

private:
    template<class Available, class Timed>
    bool EndAfterLastCall(bool isAnotherWaiting) {  // says whether it still waits
        const Entity offer = _game.EntityOf<Available>();
        if (!offer.Alive() || !offer.Has<LastCall>()) {
            return false;
        }
        for (const Entity pack : _packs) {
            const ShopItemModel& item = *pack.Get<PackOffer>().model;
            if (TimedBy<Timed>(item) && shop::IsAvailable(item, _game)) {
                const bool waits = !isAnotherWaiting && _timing.HasLastChance(std::to_string(item.id));
                _game.Set<Available>(waits);
                return waits;
            }
        }
        return false;
    }

    GameWorld& _game;
    const PackTiming& _timing;
    Group& _packs;
};

}  // namespace offers

using namespace offers;

template<>
Type Describe<StarterPackCreateTimerSystem>() {
    return Class<StarterPackCreateTimerSystem>("Offers.StarterPackCreateTimerSystem")
        .Needs<GameWorld, shop::IShopCatalogue>();
}
template<>
Type Describe<LevelOfferCreateTimerSystem>() {
    return Class<LevelOfferCreateTimerSystem>("Offers.LevelOfferCreateTimerSystem")
        .Needs<GameWorld, shop::IShopCatalogue>();
}
template<>
Type Describe<StarterPackTimerLastCallSystem>() {
    return Class<StarterPackTimerLastCallSystem>("Offers.StarterPackTimerLastCallSystem").Needs<GameWorld>();
}
template<>
Type Describe<LevelOfferTimerLastCallSystem>() {
    return Class<LevelOfferTimerLastCallSystem>("Offers.LevelOfferTimerLastCallSystem").Needs<GameWorld>();
}
template<>
Type Describe<DisableAvailableOffersAfterLastCallSystem>() {
    return Class<DisableAvailableOffersAfterLastCallSystem>(
               "Offers.DisableAvailableOffersAfterLastCallSystem")
        .Needs<GameWorld, PackTiming>();
}
