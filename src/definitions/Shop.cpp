#include "definitions/Shop.h"

#include "definitions/Amounts.h"
#include "definitions/Prices.h"

#include <fmt/format.h>

#include <algorithm>

using namespace definitions;

namespace {

constexpr EnumName shopNames[] = {{"Default", 0}, {"Offers", 1}, {"Packs", 2}};
constexpr EnumName rarityNames[] = {{"Common", 0}, {"Rare", 1}, {"Epic", 2}, {"Legendary", 3}};
constexpr EnumName presetNames[] = {{"Violet", 0}, {"Blue", 1}, {"Green", 2}};

constexpr const char* tabTerms[] = {"Window/Shop/Misc", "Window/Shop/Offers", "Window/Shop/Packs"};
constexpr Color rarityColors[] = {"#FFC730"_color, "#ABDf0C"_color, "#4ACBFB"_color, "#A07FFF"_color};

}  // namespace

std::span<const EnumName> definitions::NamesOf(ShopType) { return shopNames; }
std::span<const EnumName> definitions::NamesOf(RarityEnum) { return rarityNames; }
std::span<const EnumName> definitions::NamesOf(OfferPackPresetEnum) { return presetNames; }

std::string definitions::GetTerm(ShopType type) { return tabTerms[static_cast<int>(type)]; }
Color definitions::GetRarityColor(RarityEnum rarity) { return rarityColors[static_cast<int>(rarity)]; }

void ShopItemModel::Visit(Fields& f) {
    f("Id", id)("Price", price)("Reward", reward)("ViewFilter", viewFilter)("ViewedItem", viewedItem);
    f("Rarity", rarity)("BgPreset", bgPreset)("ShopType", shopType)("CategoryId", categoryId);
    f("ContentTypes", contentTypes)("TitleTerm", titleTerm)("Description", description);
    f("Annotation", annotation)("PlateTitle", plateTitle)("PlateTag", plateTag)("PlateLabel", plateLabel);
    f("MainScreenOfferTitle", mainScreenOfferTitle);
}
std::string ShopItemModel::ProductId() const {
    const auto* inapp = dynamic_cast<const InappPrice*>(price.get());
    return inapp ? inapp->productId : "";
}

void ShopModel::Visit(Fields& f) { f("_shopItems", shopItems); }

void ShopViewItemModel::Visit(Fields& f) { f("BindedType", bindedType)("Tag", tag)("ItemView", itemView); }

void InAppModel::Visit(Fields& f) {
    f("InAppBundleId", inAppBundleId);
    VisitPrice(f, "InAppPrice", inAppPrice)("InAppBundleIdChina", inAppBundleIdChina);
    VisitPrice(f, "InAppPriceChina", inAppPriceChina);
}
std::string InAppModel::ToString() const {
    return fmt::format("[{}: {:.2f}; {}: {:.2f}]", inAppBundleId, inAppPrice, inAppBundleIdChina,
                       inAppPriceChina);
}

std::string_view definitions::GetSkuGroup(std::string_view sku) {
    struct Group {
        std::string_view mark;
        std::string_view name;
    };
    static constexpr Group groups[] = {
        {"gold", "gold"},
        {"herenow", "herenow"},
        {"levelpack", "levelpack"},
        {"noads", "noads"},
        {"offlineincome", "offlineincome"},
        {".pack", "pack"},
        {"starter_pack", "starter_pack"},
        {"x2forever", "x2forever"},
    };
    const auto found = std::ranges::find_if(
        groups, [sku](const Group& group) { return sku.find(group.mark) != std::string_view::npos; });
    return found == std::end(groups) ? "" : found->name;
}

void OneTimeManagerOfferModel::Visit(Fields& f) {
    f("_countCards", countCards)("_countPie", countPie)("_shopItemModel", shopItemModel);
}

void DailyBonusDef::Visit(Fields& f) {
    f("ViewName", viewName)("RewardLabel", rewardLabel)("RewardTerm", rewardTerm)("Reward", reward);
    f.Check("Reward", reward != nullptr, "gives nothing");
}

void DailyBonusesDef::Visit(Fields& f) { f("Items", items); }
