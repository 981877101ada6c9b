#pragma once

#include "definitions/IReward.h"
#include "definitions/Managers.h"
#include "engine/core/Color.h"

#include <optional>

namespace definitions {

enum class ShopType { Default, Offers, Packs };
enum class RarityEnum { Common, Rare, Epic, Legendary };
enum class OfferPackPresetEnum { Violet, Blue, Green };
std::span<const EnumName> NamesOf(ShopType);
std::span<const EnumName> NamesOf(RarityEnum);
std::span<const EnumName> NamesOf(OfferPackPresetEnum);

std::string GetTerm(ShopType type);  // of its tab
Color GetRarityColor(RarityEnum rarity);

// When an entry is shown, and whether the player has seen it. shop/ answers both, because it knows the world.
struct IViewFilter {
    using KnownAs = IViewFilter;

    virtual ~IViewFilter() = default;
};
struct IViewedItem {
    using KnownAs = IViewedItem;

    virtual ~IViewedItem() = default;
};

// Something for sale.
struct ShopItemModel {
    void Visit(Fields& f);
    std::string ProductId() const;  // in the store; empty for everything else

    int id = 0;
    Price price;
    Reward reward;
    std::shared_ptr<const IViewFilter> viewFilter;  // when it is shown, and for how long
    std::shared_ptr<const IViewedItem> viewedItem;
    std::optional<RarityEnum> rarity;
    std::optional<OfferPackPresetEnum> bgPreset;  // the colour behind a pack
    ShopType shopType{};
    std::string categoryId;
    std::vector<ContentFilterType> contentTypes;
    std::string titleTerm;
    std::string description;
    std::string annotation;
    std::string plateTitle;
    std::string plateTag;  // the ribbon on its card
    std::string plateLabel;
    std::string mainScreenOfferTitle;
};

struct ShopModel {
    void Visit(Fields& f);

    std::vector<std::shared_ptr<const ShopItemModel>> shopItems;
};

struct TimeRewindShopModel final : ShopModel {};

// Which view shows a reward of that class. The tag chooses between several.
struct ShopViewItemModel {
    void Visit(Fields& f);

    std::string bindedType;
    std::string tag;
    std::string itemView;
};

// A product of the store, which has another name in the partner's store.
struct InAppModel {
    void Visit(Fields& f);
    std::string ToString() const;

    std::string inAppBundleId;
    double inAppPrice = 0;  // in dollars
    std::string inAppBundleIdChina;
    double inAppPriceChina = 0;  // in yuan
};

// Statistics count the products of the store in groups. Empty for a product that belongs to none.
std::string_view GetSkuGroup(std::string_view sku);

// What is offered to a player who lacks this many cards of a manager.
struct OneTimeManagerOfferModel {
    void Visit(Fields& f);

    foundation::RangeF countCards;  // how many are lacking; the offer gives the maximum
    foundation::RangeF countPie;
    std::shared_ptr<const ShopItemModel> shopItemModel;
};

struct DailyBonusDef {
    void Visit(Fields& f);

    std::string viewName;
    std::string rewardLabel;  // shown as it is
    std::string rewardTerm;   // or a text in the player's language
    Reward reward;
};

struct DailyBonusesDef {
    void Visit(Fields& f);

    std::vector<DailyBonusDef> items;  // one for each day, then from the beginning again
};

}  // namespace definitions
