#include "shop/ShopPackList.h"

#include "chests/ChestInfoGameState.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/IsAny.h"
#include "foundation/FormattingUtils.h"
#include "shop/DynamicShopPackItemView.h"
#include "shop/DynamicShopPackListView.h"
#include "shop/ShopItemViewFactory.h"
#include "shop/ShopPackBadgeView.h"
#include "states/GameStateMachine.h"

#include <algorithm>

using namespace definitions;

namespace shop {

// The pack's contents, its discount, and the former price, crossed out.
void ShopPackList::Fill(DynamicShopPackListView& view, const ShopItemModel& item) {
    const auto& pack = static_cast<const PackReward&>(*item.reward);
    SetItems(view, pack.rewards);
    const std::string labelName = "DiscountLabel_" + std::to_string(item.id);
    for (const Ref<ShopPackBadgeView>& label : view.DiscountLabels()) {
        label->Owner().SetActive(label->Owner().name == labelName);
        if (label->HasPercentOff()) {
            label->SetPercentOff(pack.percentOff + "<size=30>%");
        }
    }
    if (Object* former = view.FakePrice()) {
        former->SetActive(pack.fakePriceMult != 1);
        _finance.GetLabel(item.price)
            .Then(view.shownItem.Life(), [&view, factor = pack.fakePriceMult](const std::string& price) {
                view.SetFakePrice(foundation::ProcessFakePrice(price, factor));
            });
    }
}

// An empty reward stands between the two parts of a pack.
void ShopPackList::SetItems(DynamicShopPackListView& view, const RewardList& rewards) {
    using Layout = DynamicShopPackListView::LayoutType;
    constexpr Layout layouts[] = {Layout::Layout12, Layout::Layout12, Layout::Layout21, Layout::Layout21};

    const auto isEmpty = [](const Reward& reward) { return IsAny<EmptyReward>(*reward); };
    const std::size_t gap = std::ranges::find_if(rewards, isEmpty) - rewards.begin();
    const bool hasGap = gap < rewards.size() && gap < std::size(layouts);
    std::vector<DynamicShopPackItemView*> items;
    for (const Reward& reward : rewards) {
        if (DynamicShopPackItemView* one = isEmpty(reward) ? nullptr : Spawn(reward, view.Owner())) {
            items.push_back(one);
        }
    }
    view.SetItems(hasGap ? layouts[gap] : Layout::LayoutDefault, items, _pool);
}

DynamicShopPackItemView* ShopPackList::Spawn(const Reward& reward, Object& parent) {
    DynamicShopPackItemView* view = _factory.SpawnPackItem(*reward, parent);
    if (!view) {
        return nullptr;
    }
    view->SetImage(_factory.PictureOf(*reward));
    view->SetCount(LookOf(*reward).hasPlainCard ? "x" + AmountText(*reward) : "");
    view->onClick = {};
    if (const auto chest = std::dynamic_pointer_cast<const ChestReward>(reward)) {
        view->SetCount("x1");
        view->onClick = [this, chest] { _machine->Enter<chests::ChestInfoGameState>(chest); };
    }
    return view;
}

}  // namespace shop

template<>
Type Describe<shop::ShopPackList>() {
    return Class<shop::ShopPackList>("Shop.ShopPackList")
        .Needs<shop::ShopItemViewFactory, foundation::ObjectPool, economy::IFinanceProcessor,
               Later<states::GameStateMachine>>();
}
