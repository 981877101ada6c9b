#include "app/Engine.h"
#include "app/FirstScreen.h"
#include "engine/core/Frame.h"
#include "engine/draw/Bitmap.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

#include <gmock/gmock.h>

#include <set>

namespace {

class ViewsTest : public testing::Test {
protected:
    app::Engine engine{nullptr, Folder(testing::TempDir() + "barnroad-views")};
};

// Every view file is built, in every language; labels have to hold their texts.
TEST_F(ViewsTest, AllViewFilesAreGood) {
    Scene& scene = engine.stage.OpenScene("Check", Stage::Load::Alone);
    std::vector<std::string> tooLong;
    for (const std::string& language : engine.texts.Languages()) {
        engine.texts.Choose(language);
        for (const std::string_view name : engine.views.Names()) {
            Object& view = engine.views.Instantiate(name, scene.ui);
            view.SetActive(true);
            engine.loop.Step(0);
            for (const Label* label : view.FindAllInChildren<Label>()) {
                if (!label->Fits() && view.place.size != Vec2{}) {
                    tooLong.push_back(std::string(name) + ", " + language + ": " + label->Text());
                }
            }
            Destroy(view);
        }
    }
    EXPECT_THAT(engine.views.GetMistakes().All(), testing::IsEmpty());
    EXPECT_THAT(tooLong, testing::IsEmpty());
}

TEST_F(ViewsTest, TheFirstScreenStandsAndCanBeTouched) {
    app::FirstScreen screen(engine, engine.stage.OpenScene("First", Stage::Load::Alone));
    screen.ShowMainScreen();
    engine.loop.Step(.1f);
    EXPECT_EQ(engine.loop.Text("soft/text"), "186");
    int clicks = 0;
    Lifetime life;
    const std::pair<const char*, bool> buttons[] = {
        {"enterSettings", true},
        {"shopBtn", true},
        {"incomeBoostBtn", true},
        {"slot2/buildingUpgradeView/button", true},
        {"slot3/customUnlockButton", true},
        {"slot5/buildingUpgradeView/button", false},  // under the fog
    };
    for (const auto& [path, reached] : buttons) {
        Object* object = engine.loop.Find(path);
        ASSERT_TRUE(object) << path;
        object->FindInChildren<Button>(Object::Inactive::Include)->clicked.Subscribe(life, [&] { ++clicks; });
        const int before = clicks;
        const Loop::Tapped tapped = engine.loop.Tap(path);
        EXPECT_EQ(clicks - before, reached ? 1 : 0) << path << ": " << tapped.blockedBy;
    }

    const Bitmap picture = engine.loop.Picture();
    EXPECT_GT(std::set<std::uint32_t>(picture.pixels.begin(), picture.pixels.end()).size(), 500u);
}

// A finger may come down before the next frame is drawn.
TEST_F(ViewsTest, WhatVanishedAtTheEndOfAFrameCanBeTouched) {
    Object& loader =
        engine.views.Instantiate("Loader", engine.stage.OpenScene("Game", Stage::Load::Alone).ui);
    AtFrameEnd([&] { Destroy(loader); });
    engine.loop.Step(.1f);
    engine.loop.touch.Down(0, {270, 480}, engine.loop.InSight());
    EXPECT_EQ(engine.loop.touch.Fingers().size(), 1u);
}

}  // namespace
