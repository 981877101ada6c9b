#include "Town.h"

#include "persistence/PlayerProfileService.h"
#include "persistence/ProfileController.h"
#include "server/GameServer.h"
#include "shell/LoaderCanvas.h"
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
    Scope game("the application");
    InstallApplication(game, machine.engine, machine.platform);
    game.Start();
    app::Engine& engine = machine.engine;
    Object& canvas =
        engine.views.Instantiate("LoaderCanvas", engine.stage.OpenScene("Start", Stage::Load::Alone).ui);
    engine.stage.KeepAcrossScenes(canvas);

    const Promise<> loaded = game.Get<persistence::ProfileController>().LoadAsync();
    const auto play = [&](double seconds) {
        for (int frame = 0; frame < seconds * 10; ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            engine.loop.Step(.1f);
        }
    };
    const auto attempts = [&] { return server.Journal().size(); };
    for (std::size_t attempt = 1; attempt <= 3; ++attempt) {
        while (!engine.loop.Tap("btContinue").hit) {
            play(.1);
        }
        play(.5);
        EXPECT_EQ(attempts(), attempt) << "a quick tap makes no haste";
        EXPECT_EQ(game.Get<persistence::PlayerProfileService>().LocalRawData(), nullptr);
        play(1);
    }
    while (loaded.Pending()) {
        play(.1);
    }
    EXPECT_EQ(game.Get<shell::UIWindowContainer>().GetWindows<windows::ReconnectView>().size(), 1u);
    EXPECT_FALSE(engine.loop.Tap("btContinue").hit);
}

}  // namespace
