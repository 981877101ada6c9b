#include "Session.h"
#include "Town.h"
#include "Valley.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Image.h"
#include "scene/BuildingUpgradeView.h"
#include "scene/CameraBounds.h"
#include "scene/EcsSceneObject.h"
#include "scene/ProductionProgressView.h"
#include "scene/TimelineFarmAnimator.h"
#include "scene/TrainViewController.h"
#include "scene/UpgradeViewObject.h"
#include "scene/VfxPlayers.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

#include <gmock/gmock.h>

namespace {

using play::Valley;

TEST_F(Valley, AFarmIsOpenedWithATap) {
    Start();
    Play(.2f);
    EXPECT_TRUE(Sees("slot2/ruin"));
    EXPECT_EQ(Text("slot3/priceTextToPurchase"), "");
    Tap("slot2/customUnlockButton");
    Play(.2f);
    EXPECT_FALSE(Sees("slot2/ruin"));
    EXPECT_FALSE(Sees("slot2/mainView"));
    Play(1.4f);
    EXPECT_TRUE(Sees("slot2/mainView"));
    EXPECT_FALSE(engine.loop.Tap("slot2/productionProgressView/button").hit);
    Play(1.5f);
    Tap("slot2/productionProgressView/button");
    EXPECT_EQ(Text("slot3/priceTextToPurchase"), "150");
}

TEST(ValleyOfATown, ATapOnAHouseCountsAsOneOnItsGauge) {
    play::Town town;
    town.Play(1);
    const Entity barn = GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Barn);
    scene::BuildingView& view = *barn.Get<world::BuildingViewRef>().buildingView;
    int taps = 0;
    Lifetime life;
    view.ProgressView().clicked.Subscribe(life, [&taps] { ++taps; });
    town.engine.loop.Layout();
    const Vec2 house = view.MainBuildingView()->Owner().WorldPosition();
    town.Get<world::InputWorld>().Replace<world::TapOnGame>(house + Vec2{0, 1});
    town.Play(.1);
    EXPECT_EQ(taps, 1);
}

// Things that never share a column of the screen can't overlap, however far the valley is scrolled.
TEST(ValleyOfATown, PricesKeepClearOfTheIconsAtTheSides) {
    for (const int level : {3, 6}) {  // their stations stand nearest to an edge
        play::Town town(level);
        Loop& loop = town.engine.loop;
        loop.Layout();
        const auto roomOf = [](const Object& object) { return Bounds(object.ToRoot(), object.Bounds()); };
        const auto iconsAt = [&](const char* path) { return roomOf(loop.Require(path)); };
        const float left = std::max(iconsAt("offersLeft").Right(), iconsAt("upgradeModeBtn").Right());
        const float right = iconsAt("offersRight").x;
        const Matrix toUi = loop.cameras.WorldToUi();
        for (const Ref<scene::BuildingView>& building : town.Get<scene::ValleyScene>().Buildings()) {
            const Object& controls = building->UpgradeView().Owner();
            const Rect price = Bounds(toUi * controls.ToRoot(), controls.Bounds());
            EXPECT_GT(price.x, left) << level << ", " << building->BuildingNumber();
            EXPECT_LT(price.Right(), right) << level << ", " << building->BuildingNumber();
        }
    }
}

TEST_F(Valley, ATapOnASignBuysItsFarm) {
    Start();
    Play(.2f);
    int refused = 0;
    Lifetime life;
    engine.stage.refused.Subscribe(life, [&refused](std::string_view) { ++refused; });
    game.Replace<world::SoftCurrency>(BigInt(60));
    Tap("slot2/buyBtn");
    Play(3.2f);
    EXPECT_TRUE(Sees("slot2/mainView"));
    Tap("slot3/buyBtn");
    EXPECT_EQ(refused, 1) << "as it costs 150";
    Tap("slot4/buyBtn");
    EXPECT_EQ(refused, 1) << "as it isn't for sale yet";
}

TEST_F(Valley, AnAnimalLiesUntilItIsFed) {
    Start();
    Play(.2f);
    Tap("slot2/customUnlockButton");
    Play(3.1f);
    Animator& cow = engine.loop.Require("slot2/animal1/figure").Require<Animator>();
    const auto liesDown = [&] {  // now and then it jumps for joy in between
        for (int i = 0; i < 60 && cow.State() != "lying"; ++i) {
            Play(.1f);
        }
        return cow.State() == "lying";
    };
    EXPECT_TRUE(liesDown());
    cow.SetBool("eating", true);
    Play(.1f);
    EXPECT_EQ(cow.State(), "eat");
    cow.SetBool("eating", false);
    EXPECT_TRUE(liesDown());
}

TEST_F(Valley, AnAnimalIsGoldenForAWhileAndThenWearsWhatItHasEarned) {
    Object& animal = engine.views.Instantiate("Animal", engine.stage.FindScene("Valley")->world);
    auto& view = animal.Require<scene::UpgradeViewObject>();
    const Graphic& face = animal.RequireObject("figure/face").Require<Graphic>();
    const Object& earned = animal.RequireObject("figure/look");
    view.SetUpgraded(true, false);
    EXPECT_TRUE(earned.ActiveSelf());
    view.SetGoldenView();
    EXPECT_EQ(face.Picture(), "animal-cow@golden#face");
    EXPECT_FALSE(earned.ActiveSelf());
    view.SetUpgraded(true, true);
    EXPECT_EQ(face.Picture(), "animal-cow#face");
    EXPECT_TRUE(earned.ActiveSelf());
}

TEST(ValleyOfATown, TheCartsDonkeyWearsWhatItHasEarned) {
    play::Town town;
    town.Play(1);
    const Entity card = GetManagerEntity(town.Game(), std::string("Barn_Animal"));
    world::Manager hired = card.Get<world::Manager>();
    hired.level = 1;
    card.Replace<world::Manager>(hired);
    town.Play(.2);
    const Object& cart = town.Get<scene::ValleyScene>().Wagon().Owner();
    EXPECT_TRUE(cart.RequireObject("down/look").ActiveSelf());
    EXPECT_TRUE(cart.RequireObject("up/look").ActiveSelf()) << "it turns on its way";
}

TEST_F(Valley, UnicornsEatAndTheirBoxIsEmptied) {
    Object& farm = engine.views.Instantiate("UnicornFarm", engine.stage.FindScene("Valley")->world);
    auto& view = farm.Require<scene::FarmViewObjectTimeline>();
    view.SetBuildingData(1, true);
    const Object& meal = farm.RequireObject("meal");
    for (int i = 0; i < 300 && !meal.ActiveSelf(); ++i) {
        Play(.1f);
    }
    EXPECT_TRUE(meal.ActiveSelf() && meal.alpha == 1);

    view.SetResourceBoxFilled(true, false);
    farm.Require<scene::EcsSceneObject>()
        .FindEcsComponent<scene::IProductionStateAnimator>()
        ->PlayProductionRemoved();
    Play(.4f);
    EXPECT_FALSE(farm.RequireObject("resourcesInBox").ActiveSelf());
}

TEST_F(Valley, ABeeStaysAtItsMeal) {
    Object& bee = engine.views.Instantiate("Bee", engine.stage.FindScene("Valley")->world);
    bee.Require<Animator>().SetBool("eating", true);
    Play(1);
    EXPECT_EQ(bee.Require<Animator>().State(), "eat");
}

TEST_F(Valley, AYardGrowsWithItsSteps) {
    Start();
    Open(2);
    Play(2);  // until it is built
    const auto hasLantern = [this](int level) {
        Building(2).Replace<world::BuildingConfig>(level);
        Play(.2f);
        return Sees("slot2/lantern");
    };
    EXPECT_FALSE(hasLantern(9));
    EXPECT_TRUE(hasLantern(10));
}

TEST_F(Valley, NewThingsInAYardLeaveItsStockInSight) {
    Start();
    Open(2);
    Building(2).Replace<world::BuildingConfig>(60);
    Building(2).Replace<world::AccumulatedProduct>(BigInt(1000000));
    Play(2);
    engine.loop.Layout();
    const auto roomOf = [this](const std::string& name) {
        const Object& object = engine.loop.Require("slot2/" + name);
        return Bounds(object.ToRoot(), object.Bounds());
    };
    const Rect stock = roomOf("accumulatedResources");
    for (const char* gained : {"lantern", "hay", "pumpkins"}) {
        const Rect room = roomOf(gained);
        EXPECT_TRUE(room.x > stock.Right() || room.Right() < stock.x) << gained;
    }
}

TEST_F(Valley, AHiredManagerReplacesTheKeeper) {
    Object& farm = engine.views.Instantiate("UnicornFarm", engine.stage.FindScene("Valley")->world);
    auto& view = farm.Require<scene::FarmViewObjectTimeline>();
    view.SetBuildingData(1, true);
    EXPECT_TRUE(farm.RequireObject("keeper").ActiveSelf());
    EXPECT_FALSE(farm.RequireObject("manager").ActiveSelf());
    view.SetAutomationManagerPurchased(true);
    EXPECT_FALSE(farm.RequireObject("keeper").ActiveSelf());
    EXPECT_TRUE(farm.RequireObject("manager").ActiveSelf());
}

TEST_F(Valley, ABuildingShinesForAMoment) {
    Object& shimmer = engine.views.Instantiate("Shimmer", engine.stage.FindScene("Valley")->world);
    auto& player = shimmer.Require<scene::AbstractVfxPlayer>();
    const Graphic& light = *shimmer.FindInChildren<Graphic>(Object::Inactive::Include);
    player.Play();
    Play(.1f);
    EXPECT_EQ(light.look, Look::Add);
    EXPECT_GT(light.Owner().alpha, .5f);
    Play(player.GetDuration());
    player.Stop();
    EXPECT_EQ(light.look, Look::Normal);
    Play(.1f);
    EXPECT_FALSE(light.Owner().ActiveSelf());
}

TEST_F(Valley, EndsAtTheCamerasLowerBound) {
    Start();
    EXPECT_EQ(engine.loop.Require("end").WorldPosition().y,
              Get<scene::ValleyScene>().Document().camera.min.y);
}

TEST(CameraBounds, OnlyGrowUntilTheyAreReset) {
    definitions::Valley::Camera camera;
    camera.variants.resize(3);
    camera.variants[1].min.y = -10;
    camera.variants[2].min.y = -20;
    scene::CameraBoundsVariants bounds(camera, 1);
    EXPECT_TRUE(bounds.SetVariant(1));
    EXPECT_EQ(bounds.GetLowerBound(), -10);
    EXPECT_TRUE(bounds.SetVariant(12));
    EXPECT_EQ(bounds.GetLowerBound(), -20);
    EXPECT_FALSE(bounds.SetVariant(0));
    EXPECT_EQ(bounds.GetLowerBound(), -20);
    bounds.Reset();
    EXPECT_TRUE(bounds.SetVariant(-1));
}

TEST_F(Valley, TheButtonSaysHowFarTheMoneyLeads) {
    Start();
    game.Replace<world::CurrentUpgradeMode>(definitions::UpgradeMode::Max);
    Play(.2f);
    Tap("slot2/customUnlockButton");
    Play(3.1f);
    const struct {
        int coins;
        const char* count;
        bool reachesStep;
    } cases[] = {{156, "+8<", false}, {157, "+9<", true}};
    for (const auto& [coins, count, reachesStep] : cases) {
        game.Replace<world::SoftCurrency>(BigInt(coins));
        Play(.2f);
        EXPECT_THAT(Text("slot2/countUpgradeText"), testing::HasSubstr(count));
        EXPECT_EQ(Sees("slot2/stepFx"), reachesStep);
    }
    Tap("slot2/buildingUpgradeView/button/bar");  // a tap on the level counts as one on the price
    EXPECT_EQ(Building(2).Get<world::BuildingConfig>().upgradeCount, 10);
}

TEST_F(Valley, TheCartLooksWhereItGoes) {
    Start();
    game.Replace<world::SoftCurrency>(BigInt(150));
    Play(.2f);
    Tap("slot2/customUnlockButton");
    Play(.2f);
    Tap("slot3/customUnlockButton");
    Play(3.1f);
    Building(3).Replace<world::AccumulatedProduct>(BigInt(9));
    Tap("slot1/productionProgressView/button");

    using enum scene::Direction;
    const scene::WagonView& wagon = Get<scene::ValleyScene>().Wagon();
    std::vector<scene::Direction> directions{wagon.Donkey().GetDirection()};
    std::vector<float> turns;
    for (int i = 0; i < 400 && Level::Stock(Building(1)) < BigInt(9); ++i) {
        Play(.05f);
        if (directions.back() != wagon.Donkey().GetDirection()) {
            directions.push_back(wagon.Donkey().GetDirection());
            turns.push_back(wagon.Owner().WorldPosition().y);
        }
    }
    EXPECT_EQ(directions, (std::vector{RightDown, LeftDown, RightUp, LeftUp}));
    EXPECT_THAT(turns, testing::Pointwise(testing::FloatNear(.4f), {-4.f, -8.f, -4.f}));
}

TEST_F(Valley, TheTrainIsBackWhenItsTripEnds) {
    Start();
    Play(.2f);
    Building(1).Replace<world::AccumulatedProduct>(BigInt(50));
    Play(.1f);
    Tap("slot0/productionProgressView/button");
    const Object& train = Get<scene::ValleyScene>().Train().Owner();
    const auto isAt = [&train](float x) { return std::abs(train.WorldPosition().x - x) < .01f; };
    const struct {
        float time;
        bool stands;
        bool gone;
    } cases[] = {{1.9f, true, false}, {2.4f, false, false}, {4.6f, false, true},
                 {5.6f, false, true}, {6.1f, false, false}, {8.1f, true, false}};
    float now = 0;
    for (const auto& [time, stands, gone] : cases) {
        Play(time - now);
        now = time;
        EXPECT_EQ(isAt(2.7f), stands) << time;
        EXPECT_EQ(isAt(17.5f), gone) << time;
    }
}

TEST_F(Valley, TheFogWithdrawsFarmByFarm) {
    Start();
    Play(.2f);
    const Object& edge = engine.loop.Require("fog/edge");
    Open(2);
    Play(1.8f);
    EXPECT_NEAR(edge.WorldPosition().y, -3, .01f);
    Open(3);
    Play(.8f);
    EXPECT_NEAR(edge.WorldPosition().y, -5, .5f);
    Play(1);
    EXPECT_NEAR(edge.WorldPosition().y, -7, .01f);
    for (int farm = 4; farm <= 7; ++farm) {
        Open(farm);
    }
    Play(4.9f);
    EXPECT_TRUE(Sees("fog"));
    Play(.2f);
    EXPECT_FALSE(Sees("fog"));
}

TEST_F(Valley, NoFogAwaitsPlayersWhoHaveOpenedAllFarms) {
    Start();
    for (int farm = 2; farm <= 7; ++farm) {
        Open(farm);
    }
    Play(.2f);
    EXPECT_FALSE(Sees("fog"));
}

// The game's rules pause while the player is welcomed.
TEST(ValleyAfterAnAbsence, FarmsStandAndAreNotBuiltAgain) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Play(2);
        EXPECT_TRUE(run.engine.loop.Tap("slot2/customUnlockButton").hit);
        run.Play(4);
        run.Close();
    }
    machine.clock.Pass(3600);
    play::Session run(machine);
    run.Play(5);
    const auto sees = [&run](const char* path) { return run.engine.loop.Require(path).ActiveInHierarchy(); };
    EXPECT_TRUE(sees("WelcomeBack"));
    EXPECT_TRUE(sees("slot2/mainView"));
    EXPECT_FALSE(sees("slot2/constructionUIBlocker"));
    EXPECT_LT(run.engine.loop.Require("fog/edge").WorldPosition().y, 0);
}

}  // namespace
