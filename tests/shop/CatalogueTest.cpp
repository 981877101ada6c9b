#include "definitions/ShopFilters.h"
#include "definitions/Types.h"
#include "economy/LevelsService.h"
#include "economy/NoProfile.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Folder.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IGameInitializer.h"
#include "shop/Entries.h"
#include "shop/ShopBadgeMediator.h"
#include "shop/ShopController.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Player.h"

#include <gmock/gmock.h>

using namespace definitions;
using namespace world;

namespace shop {

namespace {

using Ids = std::vector<int>;

// What the shop sells in a town of the real data.
class CatalogueTest : public testing::Test, shell::IGameInitializer {
protected:
    CatalogueTest() {
        worlds.InitializeGameWorlds();
        GoTo(2);
    }

    GameWorld& Game() { return *worlds.Game(); }

    void GoTo(int level) {
        profile.location = std::to_string(level);
        Game().Replace<LevelId>(level);
    }

    Ids Visible(ShopType tab) {
        Ids ids;
        for (const ShopItemModel* item : shop.ShopItems()) {
            if (item->shopType == tab && IsVisible(*item, Game())) {
                ids.push_back(item->id);
            }
        }
        return ids;
    }

    template<class Flag>
    void Offer(float seconds) {
        Game().Set<Flag>(true);
        Game().EntityOf<Flag>().template Replace<GlobalTimer>(seconds, seconds);
    }

    void Initialize() override {}
    bool IsInAppsAvailable() const override { return hasStore; }

    static const shell::DefinitionsHolder& Data() {
        static const auto data = [] {
            auto loaded = std::make_unique<shell::DefinitionsHolder>(shell::GameTables(), DataTypes());
            loaded->Load(Folder::Documents());
            return loaded;
        }();
        return *data;
    }

    economy::NoProfile profile;
    bool hasStore = true;
    Random random{1};
    EcsWorlds worlds;
    economy::LevelsService levels{Data(), profile, random};
    ShopController shop{Data(), *this, levels, worlds};
};

TEST_F(CatalogueTest, SellsWhatBelongsToTheTown) {
    GoTo(201);
    Game().Replace<CurrentThematicEvent>(CurrentThematicEvent{.modelId = "Mistvale", .levelId = 201});
    EXPECT_EQ(Visible(ShopType::Default), (Ids{101, 201, 202, 203, 204, 205, 321, 322, 323, 324, 401, 402,
                                               403, 404, 405, 406, 622, 623}));
    EXPECT_EQ(Visible(ShopType::Offers), (Ids{502, 503}));
    EXPECT_EQ(Visible(ShopType::Packs), (Ids{621}));

    hasStore = false;
    EXPECT_EQ(Visible(ShopType::Default), (Ids{101, 201, 202, 203, 204, 205, 321, 322, 323, 324, 622, 623}));
    EXPECT_EQ(Visible(ShopType::Offers), Ids());
    EXPECT_EQ(Visible(ShopType::Packs), Ids());
}

TEST_F(CatalogueTest, OffersNothingForAVideoWhereThereIsNone) {
    const Ids before = Visible(ShopType::Default);
    Game().Set<VideosMissing>(true);
    EXPECT_THAT(Visible(ShopType::Default), testing::SizeIs(before.size() - 2));
    EXPECT_FALSE(ShopBadgeMediator(shop, Game()).UnseenItemsPresent(ShopType::Default));
    Game().Set<NoAdsPurchased>(true);
    EXPECT_EQ(Visible(ShopType::Default), before);
}

TEST_F(CatalogueTest, ShowsAnOfferAsLongAsItLasts) {
    Offer<StarterPackAvailable>(100);
    Offer<LevelOfferAvailable>(200);
    EXPECT_EQ(Visible(ShopType::Offers), (Ids{501, 502, 503, 504, 512}));
    GoTo(3);
    Game().Set<NoAdsPurchased>(true);
    Game().Set<DoubleIncomeOfferPurchased>(true);
    Game().Set<IdleTimeOfferPurchased>(true);
    EXPECT_EQ(Visible(ShopType::Offers), (Ids{501, 513}));
}

TEST_F(CatalogueTest, KnowsWhatAPaymentBought) {
    Offer<StarterPackAvailable>(100);
    Offer<LevelOfferAvailable>(200);
    shop.Sold("farm.levelpack3");  // of the next town
    shop.Sold("farm.herenow1");
    EXPECT_TRUE(Game().Has<StarterPackAvailable>() && Game().Has<LevelOfferAvailable>());
    shop.Sold("farm.starter_pack");
    shop.Sold("farm.levelpack2");
    EXPECT_FALSE(Game().Has<StarterPackAvailable>() || Game().Has<LevelOfferAvailable>());
    EXPECT_EQ(Game().Get<SoldTownOffers>().value, (std::vector{3, 2}));

    hasStore = false;
    EXPECT_TRUE(shop.SoldFor("farm.starter_pack"));  // neither offered any more nor sold in this build
    LogCapture log;
    EXPECT_FALSE(shop.SoldFor("farm.herenow_mv1"));
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
}

TEST_F(CatalogueTest, HasNewsUntilTheyAreSeenOrTaken) {
    Game().Replace<PersistentViewedOffers>(std::vector<std::string>());
    Game().Set<LevelOfferAvailable>(true);
    ShopBadgeMediator news(shop, Game());
    EXPECT_TRUE(news.UnseenItemsPresent(ShopType::Default));
    EXPECT_TRUE(news.UnseenItemsPresent(ShopType::Offers));
    EXPECT_FALSE(news.UnseenItemsPresent(ShopType::Packs));

    news.MarkItemsViewed(ShopType::Offers);
    news.MarkItemsViewed(ShopType::Offers);
    news.MarkItemsViewed(ShopType::Default);
    EXPECT_EQ(Game().Get<PersistentViewedOffers>().value, (std::vector<std::string>{"1", "2", "3", "4"}));
    EXPECT_FALSE(news.UnseenItemsPresent(ShopType::Offers));
    EXPECT_TRUE(news.AnyUnseenShopItemsPresent());  // the free chest stays news

    Offer<FreeChestByAds>(7200);
    EXPECT_FALSE(news.AnyUnseenShopItemsPresent());
    EXPECT_FALSE(FreeChestReady(Game()));
}

TEST_F(CatalogueTest, CountsDownWhatComesBackOrEnds) {
    const auto with = [](auto filter) {
        return ShopItemModel{.viewFilter = std::make_shared<decltype(filter)>(filter)};
    };
    const ShopItemModel video = with(FreePieCurrencyViewFilter());
    const ShopItemModel offer = with(LevelOfferTimerViewFilter(2, 86400));
    const ShopItemModel elsewhere = with(LevelOfferTimerViewFilter(5, 86400));
    EXPECT_TRUE(IsAvailable(video, Game()));
    EXPECT_EQ(GetTime(offer, Game()), 0);
    Offer<FreePieCurrencyByAds>(7200);
    Offer<LevelOfferAvailable>(50);
    EXPECT_TRUE(IsVisible(video, Game()));
    EXPECT_FALSE(IsAvailable(video, Game()));
    EXPECT_EQ(GetTime(video, Game()), 7200);
    EXPECT_EQ(GetTime(offer, Game()), 50);
    EXPECT_EQ(GetTime(elsewhere, Game()), 0);
    EXPECT_EQ(GetTime(ShopItemModel(), Game()), 0);
}

TEST_F(CatalogueTest, HasAnAnswerForEveryFilterAndMarker) {
    for (const Type* type : DataTypes().Of<IViewFilter>()) {
        const std::shared_ptr<void> made = type->make(nullptr);
        const auto* filter = static_cast<const IViewFilter*>(type->As(IdOf<IViewFilter>(), made.get()));
        const ShopItemModel item{.viewFilter = {made, filter}};
        EXPECT_NO_THROW(IsVisible(item, Game())) << type->name;
    }
    for (const Type* type : DataTypes().Of<IViewedItem>()) {
        const std::shared_ptr<void> made = type->make(nullptr);
        const auto* marker = static_cast<const IViewedItem*>(type->As(IdOf<IViewedItem>(), made.get()));
        const ShopItemModel item{.viewedItem = {made, marker}};
        EXPECT_NO_THROW(IsViewed(item, Game())) << type->name;
    }
}

}  // namespace

}  // namespace shop
