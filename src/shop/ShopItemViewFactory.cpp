#include "shop/ShopItemViewFactory.h"

#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "definitions/Types.h"
#include "engine/core/FindIn.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "foundation/ObjectPool.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/ShopManagerItemView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "shop/DynamicShopPackItemView.h"
#include "shop/IShopBaseItemView.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"

#include <fmt/format.h>

using namespace definitions;

namespace shop {

void ShopItemViewFactory::BeforeSystems() {
    for (const ShopViewItemModel& one : _definitions.All<ShopViewItemModel>()) {
        _pool.CreatePool(one.itemView, 1);
    }
}

const ShopViewItemModel* ShopItemViewFactory::FindView(std::string_view rewardClass,
                                                       std::string_view tag) const {
    const auto& views = _definitions.All<ShopViewItemModel>();
    return FindIn(
        views, [&](const ShopViewItemModel& one) { return one.bindedType == rewardClass && one.tag == tag; });
}

IShopBaseItemView* ShopItemViewFactory::Spawn(const IReward& reward, Object& parent,
                                              std::string_view rewardClass) {
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&reward)) {
        return _managers.GetManagerView(world::GetManagerEntity(_game, cards->managerId), parent, false);
    }
    const std::string ownClass = ClassNameOf(reward);
    const auto* tagged = dynamic_cast<const IRewardWithViewTag*>(&reward);
    const bool isOwn = rewardClass.empty();
    const std::string_view tag = isOwn && tagged ? std::string_view(tagged->ViewTag()) : "";
    const ShopViewItemModel* view = FindView(isOwn ? ownClass : rewardClass, tag);
    if (!view) {
        LogError(fmt::format("Cannot find view model for {} tag={}", isOwn ? ownClass : rewardClass, tag));
        return nullptr;
    }
    return &_pool.Spawn<IShopBaseItemView>(view->itemView, parent);
}

DynamicShopPackItemView* ShopItemViewFactory::SpawnPackItem(const IReward& reward, Object& parent) {
    constexpr std::string_view tag = "DynamicPackItem";
    const ShopViewItemModel* view = FindView(ClassNameOf(reward), tag);
    view = view ? view : FindView("PackReward", tag);
    if (!view) {
        LogError("Cannot find view model for PackReward tag=" + std::string(tag));
        return nullptr;
    }
    return &_pool.Spawn<DynamicShopPackItemView>(view->itemView, parent);
}

void ShopItemViewFactory::Recycle(const IShopBaseItemView& view) { _pool.Recycle(&view.Root()); }

std::string ShopItemViewFactory::PictureOf(const IReward& reward) const {
    const std::string name = PictureNameOf(reward);
    return name.empty() ? "" : _assets.Picture(name);
}

}  // namespace shop

template<>
Type Describe<shop::ShopItemViewFactory>() {
    return Class<shop::ShopItemViewFactory>("Shop.ShopItemViewFactory")
        .Is<world::ILevelStart>()
        .Needs<shell::DefinitionsHolder, foundation::ObjectPool, shell::IAssetProvider,
               managers::ManagersItemViewFactory, world::GameWorld>();
}
