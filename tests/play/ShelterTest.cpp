#include "BytesInUse.h"
#include "Session.h"
#include "engine/stage/Button.h"
#include "persistence/GameDataStorage.h"
#include "shelter/EconomyController.h"
#include "shelter/ShelterRunner.h"
#include "shelter/UnitsController.h"
#include "shelter/WavesController.h"
#include "world/Player.h"

#include <gmock/gmock.h>

#include <cstdlib>

using namespace play;
using namespace shelter;

namespace {

struct Zombies : Machine {
    Zombies() { config.applicationId = "games.barnroad.idlezombie"; }
};

class Night : public Session {
public:
    using Session::Session;

    Scope* Shelter() { return game.Services().Get<app::LevelScopes>().Shelter(); }
    template<class T>
    T& In() {
        return Shelter()->Get<T>();
    }
    bool ToShelter() {
        for (int frame = 0; frame < 100 && !Shelter(); ++frame) {
            Play(.1);
        }
        return Shelter();
    }
    void Tap(std::string_view path) {
        ASSERT_TRUE(Shows(path)) << path;
        engine.loop.Require(path).Require<Button>().Click();
        Play(.5);
    }
    bool Shows(std::string_view path) {
        const Object* const object = engine.loop.Find(path);
        return object && object->ActiveInHierarchy();
    }
    void EnterFromFarm() {
        Play(1);  // the tutorial has just ended
        Tap("miniGameButton");
        Tap("EnterMiniGameWindow/enterButton");
        ASSERT_TRUE(ToShelter());
    }
    void Leave() {
        Tap("callExitMiniGameWindowButton");
        Tap("exitButton");
        ASSERT_TRUE(ToFarm());
    }
};

TEST(Shelter, IsWhereANewPlayerBeginsAndTheFarmFollows) {
    Zombies machine;
    {
        Night killed(machine);
        ASSERT_TRUE(killed.ToShelter());
    }
    Night run(machine);
    ASSERT_TRUE(run.ToShelter());
    run.Play(20);
    EXPECT_EQ(run.In<WavesController>().Index(), 0) << "the player still reads what to do";
    run.Tap("resumeButton");
    for (int night = 0; night < 40 && !run.Shows("exitWindow"); ++night) {
        run.In<EconomyController>().TryDeposit(1000);
        run.Tap("units/buy");
        run.Play(8);
    }
    EXPECT_GE(run.In<WavesController>().Index(), 5);
    EXPECT_FALSE(run.Shows("exitWindow/closeButton"));
    run.Tap("exitButton");
    ASSERT_TRUE(run.ToFarm());

    run.EnterFromFarm();
    EXPECT_EQ(run.In<UnitsController>().TotalDamage(), 2);
    EXPECT_EQ(run.In<EconomyController>().Money(), 0);
    run.Play(1);
    for (const bool isOpen : {true, false}) {
        run.engine.loop.back.Raise();
        run.Play(1);
        EXPECT_EQ(run.Shows("exitWindow"), isOpen);
    }
    for (const char* const button : {"callExitMiniGameWindowButton", "exitButton"}) {
        EXPECT_TRUE(run.engine.loop.Tap(button).hit) << button;
        run.Play(.4);  // the player is in a hurry
    }
    EXPECT_TRUE(run.ToFarm());
}

TEST(Shelter, AndFarmKeepTheirProgress) {
    setenv("SDL_AUDIODRIVER", "none-such", 1);  // songs fade in real time, and each takes memory until then
    Zombies machine;
    Night run(machine);
    ASSERT_TRUE(run.ToShelter());
    run.Tap("resumeButton");
    run.In<WavesController>().ReceiveDamage(1e6);
    run.Play(1);
    run.Tap("exitButton");
    ASSERT_TRUE(run.ToFarm());
    std::size_t afterFirst = 0;
    for (int visit = 1; visit <= 3; ++visit) {
        run.Game().Replace<world::SoftCurrency>(BigInt(visit * 1000));
        run.EnterFromFarm();
        EXPECT_GE(run.In<EconomyController>().Money(), 100 * (visit - 1));
        run.In<EconomyController>().TryDeposit(100);
        run.Leave();
        EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, BigInt(visit * 1000));
        afterFirst = visit == 1 ? BytesInUse() : afterFirst;
    }
    EXPECT_LT(BytesInUse(), afterFirst + (256 << 10)) << "an old shelter stays in memory";
}

TEST(Shelter, OffersWhatTheNightHasEarned) {
    Zombies machine;
    {
        Night run(machine);
        ASSERT_TRUE(run.ToShelter());
        run.Tap("resumeButton");
        run.In<WavesController>().ReceiveDamage(1e6);
        run.Play(1);
        run.Tap("exitButton");
        ASSERT_TRUE(run.ToFarm());
        run.EnterFromFarm();
        run.Minimise(5 * 3600);
        run.Play(1);
        EXPECT_EQ(run.engine.loop.Text("offlineIncome/reward"), "<sprite name=money> 28.8 K");
    }  // killed before the player answers
    machine.clock.Pass(3600);
    Night run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.EnterFromFarm();
    run.Play(1);
    EXPECT_EQ(run.engine.loop.Text("offlineIncome/reward"), "<sprite name=money> 28.8 K");
    EXPECT_EQ(run.engine.loop.Text("offlineIncome/withAdText"), "Get x3");
    run.Tap("offlineIncome/video");
    run.Play(7);
    EXPECT_FALSE(run.Shows("offlineIncome"));
    EXPECT_GE(run.In<EconomyController>().Money(), 86400);
    EXPECT_EQ(run.In<WavesController>().Index(), 8);
    run.Minimise(299);
    run.Play(1);
    EXPECT_FALSE(run.Shows("offlineIncome"));
}

TEST(Shelter, HasNoButtonInTheUsualGame) {
    Machine machine;
    Night run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_FALSE(run.Shows("miniGameButton"));
}

}  // namespace
