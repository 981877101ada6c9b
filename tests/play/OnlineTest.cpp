#include "Session.h"
#include "account/ReconnectView.h"
#include "persistence/SerializationService.h"
#include "server/GameServer.h"
#include "shell/UIWindowContainer.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

namespace {

class OnlineTest : public testing::Test {
protected:
    OnlineTest() { machine.config.uris.authServerUriProd = server.Address(); }

    // Plays so slowly that the network can keep up.
    static void Play(play::Session& run, double seconds) {
        for (int frame = 0; frame < seconds * 10; ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            run.Play(.1);
        }
    }

    static void ToFarm(play::Session& run) {
        while (!run.ToFarm()) {
            Play(run, .1);
        }
    }

    play::Machine machine;
    server::GameServer server{Folder(machine.temp.root / "server")};
};

TEST_F(OnlineTest, TheCityIsBackAfterAReinstall) {
    {
        play::Session run(machine);
        ToFarm(run);
        run.LeaveFor(2);
        ToFarm(run);
        GetBuildingEntity(run.Game(), 2).Set<world::Opened>(true);  // so that the farm earns something
        run.Play(1);
        run.Game().Replace<world::SoftCurrency>(1234567);
        run.Get<persistence::SerializationService>().Serialize(true);
        const std::size_t before = server.Journal().size();
        while (server.Journal().size() == before) {
            Play(run, 10);
        }
    }
    std::filesystem::remove_all(machine.temp.folder.Path());
    machine.clock.Pass(3600);
    play::Session run(machine);
    const auto isWelcomed = [&] {
        const Object* window = run.engine.loop.Find("WelcomeBack");
        return window && window->ActiveInHierarchy();
    };
    while (!isWelcomed()) {
        Play(run, .1);
    }
    EXPECT_EQ(run.Game().Get<world::LevelId>().value, 2);
    EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, 1234567);
}

TEST_F(OnlineTest, ThePlayerAsksForEachNewAttempt) {
    server.Script("/authentication/signin", 3, {.status = 500});
    play::Session run(machine);
    const auto attempts = [&] { return server.Journal().size(); };
    for (std::size_t attempt = 1; attempt <= 3; ++attempt) {
        while (run.engine.loop.Text("btContinue").empty()) {
            Play(run, .1);
        }
        Play(run, .6);  // until taps count
        EXPECT_TRUE(run.engine.loop.Tap("btContinue").hit);
        Play(run, .2);
        EXPECT_EQ(attempts(), attempt) << "a quick tap doesn't shorten the wait";
        EXPECT_FALSE(machine.temp.folder.Has("Data/Profile.save"));
        while (attempts() == attempt) {
            Play(run, .1);
        }
    }
    ToFarm(run);
    EXPECT_EQ(run.Get<shell::UIWindowContainer>().GetWindows<account::ReconnectView>().size(), 1u);
    EXPECT_FALSE(run.engine.loop.Tap("btContinue").hit);
}

}  // namespace
