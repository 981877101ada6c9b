#include "HudStage.h"
#include "engine/core/Scope.h"
#include "engine/entity/System.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "notices/NoticeRewardView.h"
#include "notices/RewardNoticeController.h"
#include "towns/IBonusLevels.h"
#include "tutorial/LockScreenView.h"
#include "ui/BottomMainScreenView.h"
#include "ui/Classes.h"
#include "ui/CurrencyView.h"
#include "world/Boosters.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/ViewState.h"

#include <gmock/gmock.h>

using namespace world;

namespace {

struct Towns final : towns::IBonusLevels {
    Button* StartButton(int) const override { return nullptr; }
    int ActiveLevelId() const override { return begun ? 101 : 0; }
    bool IsBonusLevelActive() const override { return inside; }
    void MakeLevelCompleted() override {}

    bool begun = false;
    bool inside = false;
};

class CountersTest : public testing::Test, protected HudStage {
protected:
    CountersTest() {
        for (const char* currency : {"Soft", "Hard", "Pie"}) {
            Object& counter =
                views.Instantiate("Counter", ui, {{"view", currency + std::string("CurrencyView")}});
            counter.name = currency;
            windows.RegisterWindow(*counter.Find<shell::UIWindow>());
        }
        Show<notices::NoticeRewardView>("NoticeReward").Owner().SetActive(false);
        Show<ui::BottomMainScreenView>("BottomMainScreen");
        level.Give<ui::IScreens>(screens).Give<tutorial::ITutorial>(tutorial).Give(game).Give(windows);
        level.Give(texts).Give(clock);
        level.Give(Show<tutorial::LockScreenView>("LockScreen")).Give<towns::IBonusLevels>(towns);
        level.Add<notices::RewardNoticeController>().Add(ui::Classes());
    }

    System& Begin(std::string_view system) {
        System& begun = level.Get<System>(*ui::Classes().Find(system));
        begun.Initialise();
        return begun;
    }
    std::string Text(std::string_view path) { return ui.FindObject(path)->Find<Label>()->Text(); }

    Towns towns;
    Scope level{"level"};
};

TEST_F(CountersTest, CountersFollowTheirCurrency) {
    game.Replace<HardCurrency>(340.);
    System& gems = Begin("CurrencyHardRenderSystem");
    EXPECT_EQ(Text("Hard/text"), "340");
    game.Replace<HardCurrency>(1'250'000.);
    gems.Execute();
    EXPECT_EQ(Text("Hard/text"), "1.25 <style=sun><size=80%>M");

    game.Replace<PieCurrency>(86.);
    game.Replace<ThematicEventPieCurrency>(5.);
    game.Set<UseEventPieCurrency>(true);
    Begin("CurrencyPieRenderSystem");
    EXPECT_EQ(Text("Pie/text"), "5");
}

TEST_F(CountersTest, CoinsCountWhenTheyArrive) {
    game.Replace<SoftCurrency>(BigInt(100));
    System& coins = Begin("CurrencySoftRenderSystem");
    ui::CurrencyView& counter = *windows.GetWindow<ui::SoftCurrencyView>();
    Wait(.1f);
    const auto earn = [&](int value) {
        game.Replace<SoftCurrency>(BigInt(value));
        coins.Execute();
        counter.AwaitPieces(2);
    };
    earn(300);
    EXPECT_EQ(Text("Soft/text"), "100");
    counter.PieceArrived();
    EXPECT_EQ(Text("Soft/text"), "200");
    game.Replace<SoftCurrency>(BigInt(250));  // something was bought meanwhile
    coins.Execute();
    EXPECT_EQ(Text("Soft/text"), "150");
    counter.PieceArrived();
    EXPECT_EQ(Text("Soft/text"), "250");
    earn(400);
    Wait(3);
    EXPECT_EQ(Text("Soft/text"), "400") << "the coins never came";

    counter.AwaitPieces(1, 50);
    EXPECT_EQ(Text("Soft/text"), "350") << "a notice lay over what was earned before";
    counter.PieceArrived();
    counter.AwaitPieces(1);
    game.Replace<SoftCurrency>(BigInt(500));
    coins.Execute();
    EXPECT_EQ(Text("Soft/text"), "400") << "the earnings come after their coins";
    counter.PieceArrived();
    EXPECT_EQ(Text("Soft/text"), "500");

    earn(900);
    game.Replace<SoftCurrency>(BigInt(300));
    coins.Execute();
    EXPECT_EQ(Text("Soft/text"), "300") << "the player paid with coins on their way";
}

TEST_F(CountersTest, ThePlusIsThereOnlyOverTheBareFarm) {
    Begin("CurrencySoftRenderSystem");
    loop.Step(.1f);
    const auto seen = [this] { return ui.FindObject("Soft/plusBtn")->ActiveSelf(); };
    EXPECT_TRUE(seen());
    screens.farm = false;
    screens.pauseChanged.Raise();
    EXPECT_FALSE(seen());
    screens.farm = true;
    screens.changed.Raise();
    EXPECT_TRUE(seen());

    Button& plus = *ui.FindObject("Soft/plusBtn")->Find<Button>();
    tutorial.passed = false;
    plus.Click();
    EXPECT_EQ(screens.shop, "");
    tutorial.passed = true;
    plus.Click();
    EXPECT_EQ(screens.shop, "TimeRewind");
}

TEST_F(CountersTest, CountersOfANewWindowAreInPlaceAtOnce) {
    loop.Step(.03f);
    const Object* gems = nullptr;
    Lifetime life;
    loop.ticked.Subscribe(life, [&](float) {
        gems = gems ? gems : views.Instantiate("ManagerDetailed", ui).FindObject("hard");
    });
    std::vector<Vec2> seen;
    for (int i = 0; i < 5; ++i) {
        loop.Step(.03f);
        if (gems->Parent()->alpha > 0) {
            seen.push_back(gems->WorldPosition());
        }
    }
    ASSERT_FALSE(seen.empty());
    EXPECT_EQ(seen.front(), seen.back());
}

TEST_F(CountersTest, ATownThatWasBegunIsMarkedUntilThePlayerHasSeenIt) {
    game.Set<BonusLevelsUnlocked>(true);
    towns.begun = true;
    System& system = Begin("BonusLevelsButtonBadgeSystem");
    Wait(.5f);
    Object& badge = *ui.FindObject("bonusLevelsBadge/badgeIcon");
    EXPECT_EQ(badge.scale, Vec2(1, 1));
    EXPECT_EQ(Text("bonusLevelsBadge/text"), "1");
    EXPECT_EQ(game.Get<BonusLevelsActiveBadgeState>().value, NotifyShowState::Planned);

    int changes = 0;
    Lifetime life;
    game.Select<BonusLevelsActiveBadgeState>().updated.Subscribe(life, [&](const Change&) { ++changes; });
    system.Execute();
    EXPECT_EQ(changes, 0);
    game.Replace<BonusLevelsActiveBadgeState>(NotifyShowState::Shown);
    system.Execute();
    Wait(.5f);
    EXPECT_EQ(badge.scale, Vec2());
}

TEST_F(CountersTest, AnUnusedBoostJumpsUntilItIsUsed) {
    game.Set<BottomX2AnimationAvailableShow>(true);
    Begin("BottomX2AnimationAvailableShowSystem");
    System& booster = Begin("BoosterTimerRenderSystem");
    const Object& mark = windows.GetWindow<ui::BottomMainScreenView>()->XMultiplier();
    const auto jumps = [&] {
        Wait(.2f);
        return mark.scale != Vec2(1, 1);
    };
    EXPECT_TRUE(jumps());
    const Entity boost = game.Create();
    boost.Add<Booster>("", 4.f, 5050.f, true);
    boost.Add<Timer>(5050.f, 5050.f);
    booster.Execute();
    EXPECT_FALSE(jumps());
    EXPECT_EQ(loop.Text("incomeBoostBtn/x4"), "x4");
    EXPECT_EQ(loop.Text("incomeBoostBtn/timer"), "1:24:10");
    EXPECT_FALSE(mark.ActiveSelf());
    boost.Remove<Timer>();
    booster.Execute();
    EXPECT_TRUE(jumps());
}

}  // namespace
