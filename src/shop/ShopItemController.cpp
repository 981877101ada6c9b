#include "shop/ShopItemController.h"

#include "chests/RewardItemViewFactory.h"
#include "definitions/Collections.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeFormat.h"
#include "managers/ShopManagerItemView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "shop/DynamicShopPackListView.h"
#include "shop/Entries.h"
#include "shop/ShopCollectionItemView.h"
#include "shop/ShopItemViewFactory.h"
#include "shop/ShopPackItemView.h"
#include "shop/ShopPackList.h"
#include "shop/ShopTimeRewindItemView.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"

#include <fmt/format.h>

#include <algorithm>
#include <typeindex>

using namespace definitions;

namespace shop {

namespace {

// The shop writes the number of gems in full.
std::string CountOf(const IReward& reward) {
    return IsAny<HardCurrencyReward>(reward) ? foundation::ToFullString(AmountOf(reward))
                                             : AmountText(reward);
}

}  // namespace

ShopItemController::Detail ShopItemController::DetailOf(const IReward& reward) {
    using Self = ShopItemController;
    static const std::pair<std::type_index, Detail> details[] = {
        {typeid(IdleTimeReward), &Self::SetIdleTime},
        {typeid(ManagersCardReward), &Self::SetManager},
        {typeid(NoAdsReward), &Self::SetOffer},
        {typeid(OfflineIncomeTimeReward), &Self::SetOffer},
        {typeid(DoubleIncomeReward), &Self::SetOffer},
        {typeid(CollectionReward), &Self::SetCollection},
        {typeid(CollectionItemReward), &Self::SetCollection},
        {typeid(PackReward), &Self::SetPack},
    };
    const auto found = std::ranges::find(details, std::type_index(typeid(reward)),
                                         &std::pair<std::type_index, Detail>::first);
    return found == std::end(details) ? nullptr : found->second;
}

// One entry that can't be shown doesn't keep the others from being sold.
IShopBaseItemView* ShopItemController::SpawnShopItem(const ShopItemModel& item, Object& parent,
                                                     std::string_view rewardClass) {
    IShopBaseItemView* view = nullptr;
    try {
        const IReward& reward = *item.reward;
        if (!DetailOf(reward) && !LookOf(reward).hasPlainCard && !IsAny<ChestReward>(reward)) {
            throw std::runtime_error("There are no texts for the card of " + ShortNameOf(typeid(reward)));
        }
        view = _factory.Spawn(reward, parent, rewardClass);
        if (view) {
            SetItem(*view, item);
        }
        return view;
    } catch (const std::exception& failure) {
        LogError(fmt::format("Entry #{} of the shop: {}", item.id, failure.what()));
    }
    if (view) {
        _factory.Recycle(*view);
    }
    return nullptr;
}

void ShopItemController::SetItem(IShopBaseItemView& view, const ShopItemModel& item) {
    const IReward& reward = *item.reward;
    view.SetBadge(false);
    ShowPrice(view, item);
    view.SetLabel(_texts.Translate(TitleOf(item)));
    view.SetImage(_factory.PictureOf(reward));
    view.SetEnough(_finance.IsEnough(item.price) && IsAvailable(item, _game));
    view.SetEnabledButton(true);
    if (LookOf(reward).hasPlainCard) {
        view.SetCount(CountOf(reward));
    }
    if (IsForVideo(item)) {
        view.SetBadge(IsAvailable(item, _game));
    }
    if (const Detail setDetail = DetailOf(reward)) {
        (this->*setDetail)(view, item);
    }
}

// The store may take its time; the card may show something else by then. A goal that has to be reached first
// is shown in place of the price.
void ShopItemController::ShowPrice(IShopBaseItemView& view, const Item& item) {
    Lifetime& shown = view.shownItem.Begin(life);
    if (const std::string goal = GetLabel(item, _game, _texts); !goal.empty()) {
        view.SetPrice(goal);
        return;
    }
    view.SetPrice(_texts.Translate("Window/Shop/LoadingPrice"));
    _finance.GetLabel(item.price).Then(shown, [&view](const std::string& price) { view.SetPrice(price); });
}

void ShopItemController::SetIdleTime(IShopBaseItemView& view, const Item& item) {
    const double seconds = static_cast<const IdleTimeReward&>(*item.reward).idleTime;
    view.SetCount(
        _texts.Translate("Window/Reward/TimeRewind/Rewind", {foundation::SecondsToLabel(seconds, _texts)}));
    auto* card = dynamic_cast<ShopTimeRewindItemView*>(&view);
    if (!card) {
        return;
    }
    const auto showCoins = [this, card, reward = item.reward] {
        _finance.GetLabel(reward).Then(card->shownItem.Life(),
                                       [card](const std::string& coins) { card->SetSoftReward(coins); });
    };
    showCoins();
    // A boost may end while the player looks at what the time would bring.
    _game.Select<world::SummaryIncome>().added.Subscribe(view.shownItem.Life(),
                                                         [showCoins](const Change&) { showCoins(); });
    if (item.rarity) {
        card->SetRarity(*item.rarity);
    }
}

void ShopItemController::SetManager(IShopBaseItemView& view, const Item& item) {
    auto& card = dynamic_cast<managers::ShopManagerItemView&>(view);
    card.SetOpened(true);
    card.EnableExtraCount(true);
    card.SetCount(AmountText(*item.reward));
}

void ShopItemController::SetOffer(IShopBaseItemView& view, const Item& item) {
    if (auto* offer = dynamic_cast<ShopOfferPopupView*>(&view)) {
        offer->SetTagState(!item.plateTag.empty());
        offer->SetTag(item.plateTag);
    }
}

void ShopItemController::SetCollection(IShopBaseItemView& view, const Item& item) {
    int itemId = 0;
    if (const auto* card = dynamic_cast<const CollectionItemReward*>(item.reward.get())) {
        itemId = card->itemId;
    } else {
        const auto& whole = static_cast<const CollectionReward&>(*item.reward);
        const CollectionModel* model = _definitions.Find(&CollectionModel::id, whole.collectionId);
        Expect(model, "A collection that is sold is in the data.");
        itemId = model->resultItemId;
    }
    view.SetCount("x" + AmountText(*item.reward));
    const CollectionItemModelBase& model = _definitions.Get<CollectionItemsListModel>().GetBaseItem(itemId);
    if (auto* card = dynamic_cast<ShopCollectionItemView*>(&view)) {
        _cards.SetCollectionItem(card->ItemView(), itemId);
    }
    view.SetImage(_assets.Picture(model.iconName));
}

void ShopItemController::SetPack(IShopBaseItemView& view, const Item& item) {
    if (auto* line = dynamic_cast<ShopPackItemView*>(&view)) {
        line->SetDiscountBadge(static_cast<const PackReward&>(*item.reward).percentOff);
    } else if (auto* list = dynamic_cast<DynamicShopPackListView*>(&view)) {
        _packs.Fill(*list, item);
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopItemController>() {
    return Class<shop::ShopItemController>("Shop.ShopItemController")
        .Is<shop::IShopItems>()
        .Needs<Lifetime, shop::ShopItemViewFactory, shop::ShopPackList, economy::IFinanceProcessor,
               shell::IAssetProvider, world::GameWorld, shell::DefinitionsHolder, Localisation,
               chests::RewardItemViewFactory>();
}
