#include "shop/PackCards.h"

#include "definitions/Prices.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "definitions/Types.h"
#include "engine/core/IsAny.h"
#include "foundation/ObjectPool.h"
#include "shop/IShopBaseItemView.h"
#include "shop/IShopItems.h"
#include "shop/OfferLayoutPreset.h"

#include <fmt/format.h>

using namespace definitions;

namespace shop {

namespace {

// Some rewards look different here than in the list of the shop.
std::string_view CardClassOf(const IReward& reward) {
    return IsAny<ChestReward>(reward)    ? "OfferChestReward"
           : LookOf(reward).hasPlainCard ? "OfferCurrencyReward"
                                         : "";
}

}  // namespace

const std::vector<Ref<IShopBaseItemView>>& PackCards::Spawn(const RewardList& rewards,
                                                            const OfferLayoutPreset& places) {
    Recycle();
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        auto& model = _models.emplace_back(std::make_shared<ShopItemModel>(
            ShopItemModel{.price = std::make_shared<RewardPrice>(), .reward = rewards[i]}));
        const IReward& reward = *rewards[i];
        IShopBaseItemView* view = _items.SpawnShopItem(*model, *places.CardPoints()[i], CardClassOf(reward));
        _views.emplace_back(view);
        if (view) {
            view->Root().name = fmt::format("#{} - {}", i, ClassNameOf(reward));
            view->onClickBuy = {};
            view->SetEnabledButton(false);
        }
    }
    return _views;
}

void PackCards::Recycle() {
    for (const Ref<IShopBaseItemView>& view : std::exchange(_views, {})) {
        if (view) {
            _pool.Recycle(&view->Root());
        }
    }
    _models.clear();
}

}  // namespace shop
