#include "../engine/core/Allocations.h"
#include "app/Engine.h"
#include "engine/device/Document.h"
#include "engine/device/TempFolder.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "scene/BuildingView.h"
#include "scene/Prefab.h"
#include "scene/ValleyScene.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

void AddCrowd(app::Engine& engine, Object& parent) {
    for (int i = 0; i < 60; ++i) {
        engine.views.Instantiate("Cow", parent);
    }
    Object& fountain = parent.AddChild("fountain");
    fountain.SetActive(false);
    ParticleSystem& coins = fountain.Add<ParticleSystem>();
    coins.settings = {
        .pictures = {"icon-coin"}, .loop = true, .rate = 400, .most = 200, .lifetime = {.3f, .6f}};
    fountain.SetActive(true);
    for (int i = 0; i < 50; ++i) {
        Tween(MoveTo(parent.AddChild("coin"), {100, 100}, .2f)).Loops(-1, Tween::Loop::BackAndForth);
    }
}

// Only frames in which something is born, ends or gets another text may allocate, and those are the minority.
TEST(WarmFrame, AllocatesNothing) {
    const TempFolder temp;
    app::Engine engine{nullptr, temp.folder};
    Scene& farm = engine.stage.OpenScene("Farm", Stage::Load::Alone);
    definitions::Valley document;
    ReadDocument(engine.assetFolder, "data/valleys/clover-hill.json", document);
    const scene::ValleyScene valley(document, engine.views, farm.world);
    for (int number = 2; number < 8; ++number) {
        scene::BuildingView& view = *valley.FindBuilding(number);
        view.SetVisiblePoint();
        view.SpawnBuildingPrefab({"Farm", {}}, engine.views);
        view.ChangeVisibleBuilding(true, true, true);
    }
    engine.views.Instantiate("MainScreen", farm.ui);
    AddCrowd(engine, engine.stage.Scenes().back()->ui);
    std::vector<std::size_t> counts;
    for (int frame = 0; frame < 60; ++frame) {
        const std::size_t before = allocations;
        engine.loop.Step(1 / 60.f);
        counts.push_back(allocations - before);
    }
    const auto median = counts.end() - 15;
    std::nth_element(counts.end() - 30, median, counts.end());
    EXPECT_EQ(*median, 0u);
}

}  // namespace
