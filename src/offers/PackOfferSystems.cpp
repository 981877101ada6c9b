#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "shop/OfferPayloads.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"

#include <algorithm>

// Offers of the shop that stand on the main screen, too. Each is an entity for as long as it is for sale.
namespace offers {

using namespace world;
using definitions::IMainScreenOffer;
using definitions::ShopItemModel;

namespace {

const IMainScreenOffer* OnMainScreen(const ShopItemModel& item) {
    return item.categoryId == "Offer" ? dynamic_cast<const IMainScreenOffer*>(item.reward.get()) : nullptr;
}

}  // namespace

// Finds the entries of restored offers in the shop: only their numbers were saved.
class PackOfferUpdateSystem final : public System {
public:
    PackOfferUpdateSystem(GameWorld& game, const shop::IShopCatalogue& catalogue)
        : _catalogue(catalogue), _restored(game.Select(All<PackOfferId>().None<PackOffer>())) {}

    void Execute() override {
        if (_restored.Empty()) {
            return;
        }
        const std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
        for (const Entity offer : _restored) {
            const auto item = std::ranges::find(items, offer.Get<PackOfferId>().value, &ShopItemModel::id);
            if (item == items.end()) {
                offer.Set<Cleanup>(true);
            } else {
                offer.Replace<PackOffer>(shop::Shared(**item));
            }
        }
    }

private:
    const shop::IShopCatalogue& _catalogue;
    Group& _restored;
};

// Removes offers that have ended: first the icon, then the offer itself.
class PackOfferUpdateAvailableSystem final : public System {
public:
    explicit PackOfferUpdateAvailableSystem(GameWorld& game)
        : _game(game), _offers(game.Select<PackOffer>()) {}

    void Initialise() override { Execute(); }
    void Execute() override {
        for (const Entity offer : _offers) {
            if (!shop::IsAvailable(*offer.Get<PackOffer>().model, _game)) {
                offer.Has<Offer>() ? offer.Remove<Offer>() : offer.Set<Cleanup>(true);
            }
        }
    }

private:
    GameWorld& _game;
    Group& _offers;
};

// Puts packs and offers of the shop at the left of the main screen.
class CreateStarterPackOfferSystem final : public System {
public:
    CreateStarterPackOfferSystem(GameWorld& game, const shop::IShopCatalogue& catalogue)
        : _game(game), _catalogue(catalogue), _offers(game.Select<PackOffer>()) {}

    void Initialise() override {
        _candidates = _catalogue.ShopItems();
        std::erase_if(_candidates, [](const ShopItemModel* item) { return !OnMainScreen(*item); });
    }

    void Execute() override {
        for (const ShopItemModel* item : _candidates) {
            if (shop::IsVisible(*item, _game) && !IsOffered(*item)) {
                const Entity offer = _game.Create();
                offer.Add<PackOfferId>(item->id);
                offer.Add<PackOffer>(shop::Shared(*item));
                offer.Add<Offer>(OfferSide::Left, OnMainScreen(*item)->OfferIconId(), "StarterPackOffer");
            }
        }
    }

private:
    bool IsOffered(const ShopItemModel& item) const {
        return std::ranges::any_of(
            _offers, [&item](Entity offer) { return offer.Get<PackOffer>().model.get() == &item; });
    }

    GameWorld& _game;
    const shop::IShopCatalogue& _catalogue;
    Group& _offers;
    std::vector<const ShopItemModel*> _candidates;
};

// Players who have bought the double income have it in each building.
class PersistentOfferMultipliersSystem final : public ReactiveSystem {
public:
    explicit PersistentOfferMultipliersSystem(GameWorld& game)
        : _game(game), _buildings(game.Select<BuildingDefinition>()) {
        changes.Watch(game.Select<DoubleIncomeOfferPurchased>(), On::Both);
    }

    void Initialise() override { Update(); }

private:
    void React(std::span<const Entity>) override { Update(); }
    void Update() {
        const bool isDouble = _game.Has<DoubleIncomeOfferPurchased>();
        for (const Entity building : _buildings) {
            building.Set<PersistentOfferMultiplier>(isDouble);
        }
    }

    GameWorld& _game;
    Group& _buildings;
};

}  // namespace offers

using namespace offers;

template<>
Type Describe<PackOfferUpdateSystem>() {
    return Class<PackOfferUpdateSystem>("Offers.PackOfferUpdateSystem")
        .Needs<GameWorld, shop::IShopCatalogue>();
}
template<>
Type Describe<PackOfferUpdateAvailableSystem>() {
    return Class<PackOfferUpdateAvailableSystem>("Offers.PackOfferUpdateAvailableSystem").Needs<GameWorld>();
}
template<>
Type Describe<CreateStarterPackOfferSystem>() {
    return Class<CreateStarterPackOfferSystem>("Offers.CreateStarterPackOfferSystem")
        .Needs<GameWorld, shop::IShopCatalogue>();
}
template<>
Type Describe<PersistentOfferMultipliersSystem>() {
    return Class<PersistentOfferMultipliersSystem>("Offers.PersistentOfferMultipliersSystem")
        .Needs<GameWorld>();
}
