#include "shop/ShopController.h"

#include "definitions/ShopFilters.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "foundation/Collections.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IGameInitializer.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>

using namespace definitions;

namespace shop {

namespace {

template<class T, class Base>
bool Is(const std::shared_ptr<const Base>& object) {
    return dynamic_cast<const T*>(object.get());
}

// Another town's offer ends when the player gets there: states/StartLevelGameState.
void EndOfferOf(int town, world::GameWorld& game) {
    std::vector<int> sold = world::ValueOf<world::SoldTownOffers>(game);
    foundation::AddOnce(sold, town);
    game.Replace<world::SoldTownOffers>(std::move(sold));
    if (world::ValueOf<world::LevelId>(game) == town) {
        game.Set<world::LevelOfferAvailable>(false);
    }
}

void EndOffer(const IViewFilter& filter, world::GameWorld& game) {
    if (dynamic_cast<const StarterPackViewFilter*>(&filter)) {
        game.Set<world::StarterPackAvailable>(false);
    } else if (const auto* ofTown = dynamic_cast<const LevelOfferViewFilter*>(&filter);
               ofTown && ofTown->levelId > 0) {
        EndOfferOf(ofTown->levelId, game);
    }
}

}  // namespace

std::vector<const ShopItemModel*> ShopController::ShopItems() const {
    return ItemsOfTown(_build.IsInAppsAvailable());
}

// Some things are sold only in certain towns, and without a store there is nothing for real money.
std::vector<const ShopItemModel*> ShopController::ItemsOfTown(bool withInApps) const {
    const world::GameWorld* game = _worlds.Game();
    const auto* event = game ? game->Try<world::CurrentThematicEvent>() : nullptr;
    const std::string eventId = event ? event->modelId : "";
    std::vector<const ShopItemModel*> items;
    for (const auto& item : _definitions.Get<ShopModel>().shopItems) {
        const auto place = world::GetCurrentLocationType(_levels.LevelType(), eventId, item->contentTypes);
        const bool isStores = Is<InappPrice>(item->price) || Is<NoAdsPrice>(item->price);
        if (std::ranges::count(item->contentTypes, place) > 0 && (withInApps || !isStores)) {
            items.push_back(item.get());
        }
    }
    return items;
}

// Also finds entries that aren't offered at the moment, or not at all in this build: what was paid for must
// be delivered.
const ShopItemModel* ShopController::Find(const std::string& productId) const {
    const std::vector<const ShopItemModel*> items = ItemsOfTown(true);
    const auto found = std::ranges::find(items, productId, &ShopItemModel::ProductId);
    return found == items.end() ? nullptr : *found;
}

Reward ShopController::SoldFor(const std::string& productId) const {
    const ShopItemModel* item = Find(productId);
    if (!item) {
        LogError("Can't find item with inapp id '" + productId + "'");
        return nullptr;
    }
    LogInfo(fmt::format("Purchased: '{}' -> '#{}'", productId, item->id));
    return item->reward;
}

// A one-time offer ends even if this town never had it: the player may have moved on before the store
// answers.
void ShopController::Sold(const std::string& productId) {
    for (const auto& item : _definitions.Get<ShopModel>().shopItems) {
        if (item->ProductId() == productId && item->viewFilter) {
            EndOffer(*item->viewFilter, *_worlds.Game());
        }
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopController>() {
    return Class<shop::ShopController>("Shop.ShopController")
        .Is<shop::IShopCatalogue, economy::IInappGoods>()
        .Needs<shell::DefinitionsHolder, shell::IGameInitializer, economy::LevelsService, world::EcsWorlds>();
}
