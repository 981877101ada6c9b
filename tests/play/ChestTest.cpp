#include "Town.h"
#include "definitions/Chests.h"
#include "economy/IPurchaseTracker.h"
#include "engine/stage/Loop.h"
#include "engine/draw/Bitmap.h"
#include "engine/stage/Graphic.h"
#include "shell/DefinitionsHolder.h"
#include "states/GameStateMachine.h"
#include "world/Managers.h"
#include "world/Player.h"

#include <gtest/gtest.h>

namespace {

TEST(Chest, Pictures) {
    play::Town town;
    auto& definitions = town.Get<shell::DefinitionsHolder>();
    const auto* model = definitions.Find(&definitions::ChestModel::id, "chest_4");
    const auto opened = town.Get<economy::IPurchaseTracker>().Grant({.reward = model->reward});
    auto shot = [&](const char* name) {
        WritePng(town.engine.loop.Picture(), std::string("/tmp/chests/") + name + ".png");
        auto* bg = town.engine.loop.Find("Chest/bgImage");
        std::printf("bg %d %s world %d rect %f %f\n", bg->ActiveInHierarchy(), std::string(bg->GetGraphic()->Picture()).c_str(), town.engine.loop.cameras.world.on, bg->Bounds().width, bg->Bounds().height);
        std::printf("%s %s\n", name, town.Get<states::GameStateMachine>().ToString().c_str());
    };
    town.Play(.4, .02f); shot("0-fall");
    town.Play(1.5, .02f); shot("1-closed");
    auto tap = town.engine.loop.Tap("Chest/openChestButton");
    std::printf("tap %d %s\n", tap.hit, tap.blockedBy.c_str());
    town.Play(.2, .02f); shot("2-sink");
    town.Play(.4, .02f); shot("3-open");
    town.Play(.5, .02f); shot("4-deal");
    town.Play(.5, .02f); shot("5-deal");
    town.Play(3, .02f); shot("6-page");
    town.engine.loop.Tap("Chest/collectButton");
    town.Play(4, .02f); shot("7-page");
    while (!opened.Done()) {
        town.engine.loop.Tap("Chest/collectButton");
        town.Play(4, .1f);
    }
    shot("8-farm");
}

}  // namespace
