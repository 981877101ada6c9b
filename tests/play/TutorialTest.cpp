#include "Player.h"
#include "definitions/Rewards.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "engine/stage/Button.h"
#include "engine/stage/Image.h"
#include "engine/stage/Object.h"
#include "notices/RewardNoticeController.h"
#include "quests/ILevelQuests.h"
#include "scene/BuildingView.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/AvailableNextLevelCampaignGameState.h"
#include "tutorial/LockScreenView.h"
#include "tutorial/TapGuide.h"
#include "tutorial/TutorialController.h"
#include "tutorial/TutorialProgressController.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"
#include "world/Visuals.h"

#include <gmock/gmock.h>

namespace {

using play::Machine;
using testing::ElementsAre;

// A player who has never seen the game. This one reads every text and taps where the hand points, as far as
// the screen allows.
class Newcomer : public play::Session {
public:
    explicit Newcomer(Machine& machine) : Session(machine) {
        EXPECT_TRUE(ToTutorial());
        auto& tutorial = Get<tutorial::TutorialController>();
        tutorial.startStep.Subscribe(tutorial.life, [this](int id) { started.push_back(id); });
    }

    // False when this takes too long.
    bool PlayUntil(const Callback<bool()>& isThere, double seconds = 80) {
        for (const double end = Seconds() + seconds; Seconds() < end; Play(.5)) {
            if (isThere()) {
                return true;
            }
            Tap();
        }
        return false;
    }
    bool PlayUntil(int step, double seconds = 80) {  // until that step has begun
        return PlayUntil([this, step] { return std::ranges::count(started, step) > 0; }, seconds);
    }

    void Tap() {
        engine.loop.Step(0);
        const Object* bubble = engine.loop.Find("tutorial/bubble");
        const Object* hand = engine.loop.Find("tutorialArrow");
        if (bubble && bubble->ActiveInHierarchy()) {
            engine.loop.Tap("tutorial/bubble");
        } else if (!Get<tutorial::ITutorial>().HasActiveStep()) {
            BuyUpgrade();  // as Jenny said
        } else if (hand && hand->alpha == 1) {
            const Vec2 place = engine.loop.cameras.ui.ToScreen() * hand->ToRoot() * Vec2{0, -15};
            engine.loop.TapAt(place);
            ++taps;
            for (int i = 0; i < impatience; ++i) {
                Play(.05, 1 / 60.f);
                engine.loop.TapAt(place);
            }
        }
    }

    void BuyUpgrade() { TapOnFarm(definitions::BuildingButtonEnum::Build); }
    void TapOnFarm(definitions::BuildingButtonEnum part, int farm = 2) {
        const Button& button = *Get<tutorial::TapGuide>().Find(farm, part);
        engine.loop.TapAt(engine.loop.cameras.world.ToScreen() * button.Owner().WorldPosition());
    }

    int LevelOf(int building) {
        const Entity entity = world::GetBuildingEntity(Game(), building);
        return entity.Has<world::Opened>() ? entity.Get<world::BuildingConfig>().upgradeCount : 0;
    }

    std::vector<int> started;
    int taps = 0;        // where the hand pointed
    int impatience = 0;  // how many more taps follow there before the next look
};

TEST(Tutorial, LeadsThroughTheFirstFarm) {
    Machine machine;
    Newcomer player(machine);
    LogCapture log;
    ASSERT_TRUE(player.PlayUntil([&] { return player.Get<tutorial::ITutorial>().IsPassed(); }));
    EXPECT_THAT(player.started, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 13, 9));
    EXPECT_EQ(player.taps, 13) << "one in vain, or one too many";
    EXPECT_THAT((std::vector{player.LevelOf(0), player.LevelOf(1), player.LevelOf(2)}), ElementsAre(2, 2, 5));
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

TEST(Tutorial, IsNotLedAstrayByQuickTaps) {
    for (const int impatience : {2, 5, 11}) {
        Machine machine;
        Newcomer player(machine);
        player.impatience = impatience;
        EXPECT_TRUE(player.PlayUntil([&] { return player.Get<tutorial::ITutorial>().IsPassed(); }));
        EXPECT_THAT(player.started, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 13, 9));
        EXPECT_THAT((std::vector{player.LevelOf(0), player.LevelOf(1), player.LevelOf(2)}),
                    ElementsAre(2, 2, 5));
    }
}

TEST(Tutorial, CountsATapOnTheHouseAsOneOnItsGauge) {
    Machine machine;
    Newcomer player(machine);
    ASSERT_TRUE(player.PlayUntil(2));
    player.Play(5);
    player.engine.loop.Layout();
    player.Play(.1);
    const Entity farm = world::GetBuildingEntity(player.Game(), 2);
    const Image& house = *farm.Get<world::BuildingViewRef>().buildingView->MainBuildingView();
    player.engine.loop.TapAt(player.engine.loop.cameras.world.ToScreen() * house.Owner().WorldPosition());
    player.Play(4);
    EXPECT_EQ(player.started.back(), 3);
}

// A quest asks for the next farm at once, so its price must not lie behind the controls that appear now. Nor
// must the open station, which still sells only when it is tapped.
TEST(Tutorial, LeavesTheNextFarmWithinReach) {
    Machine machine;
    Newcomer player(machine);
    ASSERT_TRUE(player.PlayUntil([&] { return player.Get<tutorial::ITutorial>().IsPassed(); }));
    player.Game().Replace<world::SoftCurrency>(10'000);
    player.Play(3);
    for (const int farm : {3, 4}) {
        player.TapOnFarm(definitions::BuildingButtonEnum::Build, farm);
        player.Play(1);
        EXPECT_EQ(player.LevelOf(farm), 1);
        player.Play(4);
        player.engine.loop.Tap("NoticeReward/button");
        player.Play(2);
        const Loop::Tapped station = player.engine.loop.Tap("slot0/productionProgressView/button");
        EXPECT_TRUE(station.hit) << station.blockedBy;
    }
}

// Before Jenny speaks, a quick finger can already tap something that opens a window.
TEST(Tutorial, LetsNoWindowComeBetweenTwoLessons) {
    Machine machine;
    Newcomer player(machine);
    for (const int lesson : {8, 13, 9}) {
        ASSERT_TRUE(player.PlayUntil(lesson));
        for (int i = 0; i < 6; ++i) {
            player.TapOnFarm(definitions::BuildingButtonEnum::Manager);
            player.engine.loop.Tap("BuildingManagers/automationManager");
            player.engine.loop.Tap("managersBtn");
            player.Play(.2);
        }
        player.Play(1.5);
        EXPECT_TRUE(player.Get<states::GameStateMachine>().IsActive<states::CoreGameState>()) << lesson;
    }
}

TEST(Tutorial, LetsNoWindowComeBeforeTheLessonOfALaterTown) {
    Machine machine;
    Newcomer player(machine);
    player.Get<tutorial::ITutorial>().Skip();
    player.LeaveFor(3);
    ASSERT_TRUE(player.ToTutorial());
    for (int i = 0; i < 100 && !player.Get<tutorial::ITutorial>().HasActiveStep(); ++i) {
        player.engine.loop.Tap("NoticeReward/button");
        player.Play(.1);
    }
    player.Play(.5);
    player.engine.loop.Tap("collectionsBtn");
    player.Play(2);
    EXPECT_TRUE(player.engine.loop.Require("tutorial/bubble").ActiveInHierarchy());
    EXPECT_TRUE(player.Get<states::GameStateMachine>().IsActive<states::CoreGameState>());
}

// Before the fifth step is done there is nothing to lose yet, and the tutorial starts again.
TEST(Tutorial, GoesOnWhereverTheGameWasClosed) {
    Machine machine;
    int goesOnWith = 1;
    for (const int closedIn : {3, 7, 8, 9}) {
        Newcomer player(machine);
        ASSERT_TRUE(player.PlayUntil(closedIn));
        EXPECT_EQ(player.started.front(), goesOnWith);
        goesOnWith = closedIn == 3 ? 1 : closedIn;
    }
    Newcomer player(machine);
    EXPECT_TRUE(player.PlayUntil([&] { return player.Get<tutorial::ITutorial>().IsPassed(); }));
    EXPECT_THAT(player.started, ElementsAre(9));
}

TEST(Tutorial, KeepsTheFirstQuestOnThePanel) {
    Machine machine;
    {
        Newcomer player(machine);
        ASSERT_TRUE(player.PlayUntil(7));
        player.Close();
    }
    Newcomer player(machine);
    EXPECT_EQ(player.Get<quests::ILevelQuests>().CurrentQuests().size(), 1u);
}

// The gift pays for one of the two upgrades. The player can reach the milk that pays for the other one.
TEST(Tutorial, AlwaysOpensALockedScreenAgain) {
    Machine machine;
    Newcomer player(machine);
    ASSERT_TRUE(player.PlayUntil(5));
    world::GetBuildingEntity(player.Game(), 2).Replace<world::BuildingConfig>(6);
    player.Game().Replace<world::SoftCurrency>(0);
    EXPECT_FALSE(player.PlayUntil(6, 8));
    EXPECT_EQ(player.LevelOf(2), 7);
    const Button& gauge = *player.Get<tutorial::TapGuide>().Find(2, definitions::BuildingButtonEnum::Collect);
    const Vec2 place = player.engine.loop.cameras.world.ToScreen() * gauge.Owner().WorldPosition();
    EXPECT_EQ(Touch::Hit(player.engine.loop.InSight(), place), &gauge.Owner());
    player.Game().Replace<world::SoftCurrency>(100);
    EXPECT_TRUE(player.PlayUntil(6, 5));
    EXPECT_EQ(player.LevelOf(2), 8);
}

// Taps a grid over the whole screen, also after the window has changed its shape.
TEST(Tutorial, LetsOnlyTheFarmBeTappedThatItPointsAt) {
    Machine machine;
    Newcomer player(machine);
    const auto& lock = player.Get<tutorial::LockScreenView>();
    Loop& loop = player.engine.loop;
    ASSERT_TRUE(
        player.PlayUntil([&] { return lock.IsLocked() && loop.Require("tutorialArrow").alpha == 1; }));
    const Object& farm =
        player.Get<tutorial::TapGuide>().Find(2, definitions::BuildingButtonEnum::Unlock)->Owner();
    for (const Vec2i window : {Vec2i{540, 960}, Vec2i{720, 960}}) {
        loop.SetScreen(window);
        player.Play(.2);
        loop.Step(0);
        const Vec2 screen = loop.cameras.ui.screen;
        const Rect target = Bounds(loop.cameras.world.ToScreen() * farm.ToRoot(), farm.Bounds());
        int onTarget = 0;
        for (int i = 0; i < 100; ++i) {
            const Vec2 place{screen.x * (.05f + .1f * static_cast<float>(i % 10)),
                             screen.y * (.05f + .1f * static_cast<float>(i / 10))};
            const Object* hit = Touch::Hit(loop.InSight(), place);
            ASSERT_TRUE(hit) << place.x << " " << place.y;
            EXPECT_EQ(hit->name == "eventTrigger", target.Contains(place)) << place.x << " " << place.y;
            onTarget += target.Contains(place);
        }
        EXPECT_GT(onTarget, 0);
    }
}

TEST(Tutorial, OnlyPointsAtTheWayToTheNextTown) {
    Machine machine;
    Newcomer player(machine);
    player.Get<tutorial::ITutorial>().Skip();
    player.Play(1);
    player.Game().Set<world::AvailableGoToNextCity>(true);
    EXPECT_TRUE(player.PlayUntil([&] { return player.engine.loop.Require("tutorialArrow").alpha == 1; }));
    EXPECT_FALSE(player.Get<tutorial::LockScreenView>().IsLocked());
    player.Get<states::GameStateMachine>().Enter<towns::AvailableNextLevelCampaignGameState>();
    player.Play(2);
    EXPECT_TRUE(player.engine.loop.Tap("CompleteCampaign/close").hit);
    player.Play(6);
    EXPECT_TRUE(player.Get<states::GameStateMachine>().IsActive<states::CoreGameState>());
    EXPECT_FALSE(player.Get<tutorial::ITutorial>().HasActiveStep());
}

// The chest was given earlier, such as in a run that was killed.
TEST(Tutorial, SpeaksToNobodyWhoHasAChestToOpen) {
    Machine machine;
    Newcomer run(machine);
    play::Player player(run);
    run.Get<tutorial::ITutorial>().Skip();
    auto chest = std::make_shared<definitions::PackReward>();
    chest->chestViewId = "chest_1";
    chest->rewards = {std::make_shared<definitions::HardCurrencyReward>(7)};
    run.Get<economy::IPurchaseTracker>().Grant({.reward = chest});
    run.LeaveFor(2);
    ASSERT_TRUE(run.ToTutorial());
    run.Play(4);
    EXPECT_TRUE(player.Sees("Chest"));
    EXPECT_FALSE(player.Sees("tutorial/bubble"));
    player.TakeGifts(6);
    EXPECT_TRUE(player.Sees("tutorial/bubble"));
}

struct OwnChapters : Machine {
    explicit OwnChapters(std::string_view steps) {
        const Folder own = temp.folder.Inner("../documents");
        for (const std::string& name : platform.documents.List()) {
            own.Write(name, *platform.documents.Read(name));
        }
        own.Write("TutorialConfig.json", R"([{"name": "Own", "steps": [)" + std::string(steps) + "]}]");
        platform.documents = own;
    }
};

std::string Step(int id, std::string_view action) {
    return R"({"id": )" + std::to_string(id) + R"(, "enter": {"$type": "GameStartNode"}, "actions": [)" +
           std::string(action) + "]}";
}

TEST(Tutorial, TakesTheLowestStepThatWaitsAndLeavesOutWhatFails) {
    const std::string wait = R"({"$type": "Wait", "_delaySec": 1})";
    OwnChapters machine(
        Step(7, wait) + "," +
        Step(
            3,
            R"({"$type": "LockScreen", "_lock": true}, {"$type": "ClickOnBuilding", "_buildingNumber": 99})") +
        "," + Step(2, wait));
    Newcomer player(machine);
    LogCapture log;
    player.Play(.5);
    const Promise<> finished = player.Get<tutorial::ITutorial>().StepsFinished();
    player.Play(1.3);
    EXPECT_THAT(player.started, ElementsAre(2, 3, 7));
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("no building 99")));
    EXPECT_FALSE(player.Get<tutorial::LockScreenView>().IsLocked());
    EXPECT_TRUE(finished.Pending());
    player.Play(1);
    EXPECT_TRUE(finished.Done());
    EXPECT_THAT(player.Game().Get<world::PassedTutorialSteps>().value, ElementsAre(2, 7));
}

TEST(Tutorial, KeepsLaterLessonsWhenItIsSkipped) {
    OwnChapters machine(Step(1, R"({"$type": "Wait"})") + R"(,
        {"id": 2, "enter": {"$type": "QuestCompletedNode", "id": 1}, "actions": [{"$type": "Wait"}]})");
    for (int visit = 0; visit < 2; ++visit) {
        Newcomer run(machine);
        run.Play(1);
        run.Get<tutorial::ITutorial>().Skip();
        EXPECT_THAT(run.Game().Get<world::PassedTutorialSteps>().value, ElementsAre(1));
        run.Close();
    }
}

// News of other gifts waits meanwhile. Then the player takes everything along to the next town.
TEST(Tutorial, GivesAChestAndLeadsToTheNextTown) {
    OwnChapters machine(R"({"id": 1, "enter": {"$type": "QuestCompletedNode", "id": 1}, "actions": [
        {"$type": "LockScreen", "_lock": true}, {"$type": "SwitchToLevel", "_levelId": 2},
        {"$type": "Wait", "_delaySec": 5},
        {"$type": "GiveRewards", "rewards": [{"$type": "ChestReward", "_viewId": "chest_1", "_conditionals": [
            {"$type": "RewardChestConditional", "_reward": [{"$type": "HardCurrencyReward", "_amount": 7}]}]}]}]})");
    Newcomer run(machine);
    play::Player player(run);
    run.Get<tutorial::ITutorial>().Skip();
    const double gems = player.Gems();
    for (const int pies : {3, 4}) {
        run.Get<notices::RewardNoticeController>().AddToQueue(
            std::make_shared<definitions::PieCurrencyReward>(pies));
    }
    run.Game().Replace<world::CompletedQuests>(std::vector{1});
    ASSERT_TRUE(player.Arrive(2));
    EXPECT_EQ(player.Gems(), gems + 7);
    EXPECT_THAT(run.Game().Get<world::PassedTutorialSteps>().value, ElementsAre(1));
}

}  // namespace
