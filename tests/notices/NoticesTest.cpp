#include "../ui/FakeFinance.h"
#include "../ui/HudStage.h"
#include "definitions/Buildings.h"
#include "definitions/Types.h"
#include "economy/NoticeModels.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Sounds.h"
#include "engine/motion/Particles.h"
#include "engine/stage/Label.h"
#include "foundation/ObjectPool.h"
#include "notices/Classes.h"
#include "notices/NoticeRewardView.h"
#include "notices/RewardNoticeController.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "tutorial/LockScreenView.h"
#include "ui/CurrencyView.h"
#include "ui/GatherFxController.h"

#include <gmock/gmock.h>

using namespace economy;

namespace {

struct Pictures final : shell::IAssetProvider {
    void Preload(std::span<const std::string>) override {}
    void Unload(std::string_view) override {}
    std::shared_ptr<const void> Find(Kind, std::string_view key, std::string_view) override {
        return key == "missing" ? nullptr : std::make_shared<shell::Sprite>(shell::Sprite{std::string(key)});
    }
    std::vector<std::string> KeysOf(std::string_view) const override { return {}; }
};

class NoticesTest : public testing::Test, protected HudStage {
protected:
    NoticesTest() {
        Show<ui::SoftCurrencyView>("Counter");
        Show<notices::NoticeRewardView>("NoticeReward").Owner().SetActive(false);
        level.Give<ui::IScreens>(screens).Give<tutorial::ITutorial>(tutorial).Give(game).Give(windows);
        level.Give<shell::IAssetProvider>(pictures).Give<IFinanceProcessor>(finance).Give(pool).Give(sounds);
        level.Give(data).Give(texts).Give(clock).Give(views).Give(loop).Give(*stage.Scenes().back());
        level.Give(Show<tutorial::LockScreenView>("LockScreen")).Add<ui::GatherFxController>();
        level.Add(notices::Classes());
        notices = &level.Get<notices::RewardNoticeController>();
        notices->activeChanged.Subscribe(notices->life, [this](bool active) { heard += active ? '+' : '-'; });
        cow.nameTerm = "Buildings/Milk";
        cow.viewName = "farm-cow";
    }

    CustomNoticeModel News(std::string title, std::string picture = "icon-map") {
        return {std::move(picture), std::move(title), "", "", {}};
    }
    // Taps once too soon, reads the notice, and taps it away.
    std::string Read() {
        Wait(.5f);
        loop.TapAt({270, 480});
        Wait(.5f);
        const std::string title = loop.Text("NoticeReward/titleText");
        const std::string seen = title.empty() ? loop.Text("NoticeReward/itemName") : title;
        loop.TapAt({270, 480});
        return seen;
    }

    Pictures pictures;
    FakeFinance finance;
    Random random{1};
    Sounds sounds{assets, clock, random};
    foundation::ObjectPool pool{stage, views, clock};
    shell::DefinitionsHolder data{shell::GameTables(), definitions::DataTypes()};
    definitions::BusinessBuildingModel cow;
    std::string heard;
    Scope level{"level"};
    notices::RewardNoticeController* notices = nullptr;
};

TEST_F(NoticesTest, AreShownInTheOrderOfTheirKinds) {
    notices->AddToQueue(cow);
    Wait(2.9f);
    EXPECT_EQ(heard, "");  // while the farm is being built
    notices->AddToQueue(ExtraBuildingLevelNoticeRewardModel{&cow, 10});
    notices->AddToQueue(AdsBoosterNoticeRewardModel{4});
    notices->AddToQueue(News("lost", "missing"));
    notices->AddToQueue(News("Towns are open"));
    const Promise<> all = notices->DequeAll();
    std::vector<std::string> seen;
    while (all.Pending() && seen.size() < 9) {
        seen.push_back(Read());
    }
    EXPECT_THAT(seen,
                testing::ElementsAre("Extra levels!", "Towns are open", "Income boosted!", "New farm!"));
    EXPECT_EQ(heard, "+-");
}

TEST_F(NoticesTest, WaitForAChestAndForTheTutorial) {
    screens.chest = true;
    notices->AddToQueue(News("first"));
    EXPECT_TRUE(notices->DequeAll().Done());
    screens.chest = false;
    Deferred<> step;
    tutorial.step = step.Get();
    notices->AddToQueue(News("dropped"));
    screens.changed.Raise();
    EXPECT_EQ(Read(), "");
    step.Complete();
    EXPECT_EQ(Read(), "first");
    EXPECT_TRUE(notices->IsQueueEmpty());

    tutorial.passed = false;
    notices->AddToQueue(News("dropped, too"));
    EXPECT_TRUE(notices->IsQueueEmpty());
}

TEST_F(NoticesTest, OfANewFarmWaitUntilWindowsAreClosed) {
    screens.farm = false;
    notices->AddToQueue(cow);
    Wait(4);
    EXPECT_EQ(Read(), "");
    screens.farm = true;
    EXPECT_EQ(Read(), "");  // the player sees the farm first
    Wait(2.1f);
    EXPECT_EQ(Read(), "New farm!");
}

TEST_F(NoticesTest, OfANewFarmComeRightAfterOthers) {
    notices->AddToQueue(cow);
    notices->AddToQueue(News("first"));
    EXPECT_EQ(Read(), "first");
    EXPECT_EQ(Read(), "New farm!");
    EXPECT_EQ(heard, "+-");  // the window stayed open between them
}

TEST_F(NoticesTest, OfANewFarmOutliveALessonThatBeginsMeanwhile) {
    notices->AddToQueue(cow);
    Deferred<> step;
    tutorial.step = step.Get();
    Wait(4);
    EXPECT_EQ(Read(), "");
    step.Complete();
    EXPECT_EQ(Read(), "New farm!");
}

TEST_F(NoticesTest, AreGoneForGoodWhenTheyAreCleared) {
    notices->AddToQueue(News("first"));
    notices->AddToQueue(News("second"));
    const Promise<> all = notices->DequeAll();
    notices->ClearQueue();
    EXPECT_TRUE(all.Done());
    EXPECT_EQ(heard, "+-");
    EXPECT_EQ(Read(), "");
    notices->AddToQueue(News("third"));
    EXPECT_EQ(Read(), "third");
}

TEST_F(NoticesTest, EarningsFlyToTheirCounterBeforeTheNextNoticeComes) {
    notices->AddToQueue(WelcomeBackNoticeRewardModel{180'000, 5});
    notices->AddToQueue(AdsBoosterNoticeRewardModel{2});
    EXPECT_EQ(Read(), "Welcome back!");
    loop.Step(.03f);
    EXPECT_TRUE(stage.Scenes().back()->overlay.FindInChildren<ParticleSystem>());
    Wait(1.8f);
    EXPECT_EQ(loop.Text("NoticeReward/itemName"), "");
    EXPECT_EQ(Read(), "Income boosted!");
}

}  // namespace
