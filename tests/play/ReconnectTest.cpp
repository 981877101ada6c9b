#include "Session.h"
#include "server/GameServer.h"
#include "shell/UIWindowContainer.h"
#include "windows/ReconnectView.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace {

TEST(ReconnectTest, ThePlayerAsksForEachNewAttempt) {
    play::Machine machine;
    server::GameServer server(Folder(machine.temp.folder.Path() + "-server"));
    server.Script("/authentication/signin", 3, {.status = 500});
    machine.config.uris.authServerUriProd = server.Address();
    play::Session run(machine);
    const auto play = [&](double seconds) {
        for (int frame = 0; frame < seconds * 10; ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            run.Play(.1);
        }
    };
    const auto attempts = [&] { return server.Journal().size(); };
    for (std::size_t attempt = 1; attempt <= 3; ++attempt) {
        while (!run.engine.loop.Tap("btContinue").hit) {
            play(.1);
        }
        play(.5);
        EXPECT_EQ(attempts(), attempt) << "a quick tap makes no haste";
        EXPECT_FALSE(machine.temp.folder.Has("Data/Profile.save"));
        play(1);
    }
    while (!run.ToFarm()) {
        play(.1);
    }
    EXPECT_EQ(run.Get<shell::UIWindowContainer>().GetWindows<windows::ReconnectView>().size(), 1u);
    EXPECT_FALSE(run.engine.loop.Tap("btContinue").hit);
}

}  // namespace
