#include "../ui/FakeFinance.h"
#include "../ui/HudStage.h"
#include "definitions/Managers.h"
#include "definitions/Rewards.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Sounds.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "foundation/ObjectPool.h"
#include "managers/IManagerCards.h"
#include "notices/MissingCards.h"
#include "notices/NoticeMediator.h"
#include "notices/NoticeView.h"
#include "world/Managers.h"
#include "world/Player.h"

#include <gmock/gmock.h>

using namespace definitions;

namespace {

struct Cards final : managers::IManagerCards {
    Object* SpawnManager(Entity, Object& parent) override {
        return there ? &parent.AddChild("card") : nullptr;
    }
    Object* SpawnCards(const ManagersCardReward&, Object&) override { return nullptr; }

    bool there = true;
};

struct Purchases final : economy::IPurchaseTracker {
    Promise<economy::Deal> Buy(economy::Purchase purchase) override {
        asked.push_back(std::move(purchase));
        return answer.Get();
    }
    Promise<economy::Deal> Grant(economy::Gift) override { return economy::Deal::Done; }

    std::vector<economy::Purchase> asked;
    Deferred<economy::Deal> answer;
};

class NoticeMediatorTest : public testing::Test, protected HudStage {
protected:
    NoticeMediatorTest() {
        stage.sounds = &sounds;
        Show<notices::NoticeDontEnoughCards>("NoticeDontEnoughCards").Owner().SetActive(false);
        Show<notices::NoticeDontEnoughPie>("NoticeDontEnoughPie").Owner().SetActive(false);
        Show<notices::NoticeDontEnoughHard>("NoticeDontEnoughHard").Owner().SetActive(false);
        level.Give<ui::IScreens>(screens).Give<tutorial::ITutorial>(tutorial).Give(game).Give(windows);
        level.Give<economy::IFinanceProcessor>(finance).Give(pool).Give(sounds).Give(texts);
        level.Give<managers::IManagerCards>(cards).Give<economy::IPurchaseTracker>(purchases);
        level.Add<notices::NoticeMediator>().Add<notices::MissingCards>();
        notices = &level.Get<notices::NoticeMediator>();
        game.Replace<world::HardCurrency>(100.);
    }

    template<class P, class... A>
    Promise<> Lack(A... price) {
        return notices->Notify(std::make_shared<P>(price...));
    }
    bool Sees(std::string_view window) {
        Wait(.4f);
        return ui.FindObject(window)->ActiveSelf();
    }
    void Click(std::string_view button) { ui.FindObject(button)->Find<Button>()->Click(); }

    Cards cards;
    FakeFinance finance;
    Purchases purchases;
    Random random{1};
    Sounds sounds{assets, clock, random};
    foundation::ObjectPool pool{stage, views, clock};
    Scope level{"level"};
    notices::NoticeMediator* notices = nullptr;
};

TEST_F(NoticeMediatorTest, SaysWhatIsMissingAndLeadsToTheShop) {
    const Promise<> seen = Lack<HardCurrencyPrice>(150.);
    EXPECT_TRUE(Sees("NoticeDontEnoughHard"));
    EXPECT_EQ(loop.Text("NoticeDontEnoughHard/description"), "You need 50 more");
    Click("NoticeDontEnoughHard/acceptBtn");
    Click("NoticeDontEnoughHard/acceptBtn");
    EXPECT_EQ(screens.shop, "Hard");
    EXPECT_TRUE(seen.Done());
    EXPECT_FALSE(Sees("NoticeDontEnoughHard"));

    screens.sells = false;
    Lack<HardCurrencyPrice>(150.);
    EXPECT_FALSE(Sees("NoticeDontEnoughHard/acceptBtn"));
    EXPECT_TRUE(Sees("NoticeDontEnoughHard/elsewhere"));

    EXPECT_TRUE(Lack<HardCurrencyPrice>(100.).Done());
    EXPECT_TRUE(Lack<SoftCurrencyPrice>(1e9).Done());
}

TEST_F(NoticeMediatorTest, EveryWayOutEndsTheWait) {
    for (const Signal<>* way : {&screens.hidingWindows, &screens.changing}) {
        const Promise<> seen = Lack<PieCurrencyPrice>(5.);
        EXPECT_TRUE(Sees("NoticeDontEnoughPie"));
        way->Raise();
        EXPECT_TRUE(seen.Done());
        EXPECT_FALSE(Sees("NoticeDontEnoughPie"));
    }
    const Promise<> seen = Lack<ThematicEventScorePrice>(BigInt(5));
    Click("NoticeDontEnoughPie/acceptBtn");
    EXPECT_TRUE(seen.Done());
    EXPECT_EQ(screens.shop, "");
}

TEST_F(NoticeMediatorTest, MissingCardsCanBeBoughtForGems) {
    const ManagerModel model{.id = "Milk_Manager",
                             .levels = {{.hardPricePerCard = 5}, {.hardPricePerCard = 5}}};
    const Entity manager = game.Create();
    manager.Add<world::Manager>("Milk_Manager", 1, std::vector<ContentFilterType>());
    manager.Add<world::ManagerDefinition>(&model);
    manager.Add<world::CountCards>(3);

    const Promise<> seen = Lack<ManagersCardPrice>(10, "Milk_Manager");
    EXPECT_TRUE(Sees("NoticeDontEnoughCards"));
    EXPECT_EQ(loop.Text("NoticeDontEnoughCards/description"), "You need 7 more cards");
    EXPECT_EQ(loop.Text("NoticeDontEnoughCards/priceLabel"), "35");
    Click("NoticeDontEnoughCards/acceptBtn");
    Click("NoticeDontEnoughCards/acceptBtn");
    ASSERT_EQ(purchases.asked.size(), 1u);
    purchases.answer.Complete(economy::Deal::Done);
    EXPECT_EQ(dynamic_cast<const ManagersCardReward&>(*purchases.asked[0].reward).countCards, 7);
    EXPECT_TRUE(seen.Done());

    cards.there = false;
    EXPECT_TRUE(Lack<ManagersCardPrice>(10, "Milk_Manager").Done());
}

}  // namespace
