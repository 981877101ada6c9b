#include "definitions/ShopFilters.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"

// The starter pack and the offer of a town run against the clock. When the time is over they come forward a
// last time, unless they did so in this visit already, and are gone for good.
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
        _hasNone = true;  // in this town, which need not be asked for in each frame
    }

private:
    GameWorld& _game;
    const shop::IShopCatalogue& _catalogue;
    bool _hasNone = false;
};

template<class Available, class Timed>
class TimerLastCallSystem : public ReactiveSystem {
public:
    explicit TimerLastCallSystem(GameWorld& game) : _offers(game.Select<PackOffer>()) {
        changes.Watch(game.Select<GlobalTimer>(), On::Removed);
    }

private:
    bool Filter(Entity offer) const override {
        return offer.Alive() && offer.Has<Available>() && !offer.Has<GlobalTimer>() && !offer.Has<LastCall>();
    }

    void React(std::span<const Entity> over) override {
        for (const Entity pack : _offers) {
            if (TimedBy<Timed>(*pack.Get<PackOffer>().model)) {
                over.front().Set<LastCall>(true);
                pack.Set<ForceShowToFaceOffer>(true);
                return;
            }
        }
        LogError("An offer has run out that isn't on the main screen. Its time begins anew.");
    }

    Group& _offers;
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
class StarterPackTimerLastCallSystem final
    : public TimerLastCallSystem<StarterPackAvailable, StarterPackTimerViewFilter> {
    using TimerLastCallSystem::TimerLastCallSystem;
};
class LevelOfferTimerLastCallSystem final
    : public TimerLastCallSystem<LevelOfferAvailable, LevelOfferTimerViewFilter> {
    using TimerLastCallSystem::TimerLastCallSystem;
};

// Behind its window when it has come forward, at once when it won't.
class DisableAvailableOffersAfterLastCallSystem final : public ReactiveSystem {
public:
    explicit DisableAvailableOffersAfterLastCallSystem(GameWorld& game) : _game(game) {
        changes.Watch(game.Select<ForceShowToFaceOffer>(), On::Both);
    }

private:
    bool Filter(Entity pack) const override {
        return pack.Alive() && pack.Has<PackOffer>() &&
               (!pack.Has<ForceShowToFaceOffer>() || pack.Has<ShowedOfferToFace>());
    }

    void React(std::span<const Entity> shown) override {
        for (const Entity pack : shown) {
            const ShopItemModel& item = *pack.Get<PackOffer>().model;
            if (TimedBy<StarterPackTimerViewFilter>(item)) {
                EndAfterLastCall<StarterPackAvailable>();
            } else if (TimedBy<LevelOfferTimerViewFilter>(item)) {
                EndAfterLastCall<LevelOfferAvailable>();
            }
        }
    }

    template<class Available>
    void EndAfterLastCall() {
        const Entity offer = _game.EntityOf<Available>();
        if (offer.Alive() && offer.Has<LastCall>()) {
            _game.Set<Available>(false);
        }
    }

    GameWorld& _game;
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
        .Needs<GameWorld>();
}
