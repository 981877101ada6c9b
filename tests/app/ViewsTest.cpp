#include "app/Engine.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/device/Document.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

#include <gmock/gmock.h>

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

TEST_F(ViewsTest, TheFontsHaveEachLetterOfTheTexts) {
    LogCapture log;
    engine.letters.Width(ReadText(engine.assetFolder, "texts/texts.csv"), 1);
    EXPECT_THAT(log.Take(), testing::IsEmpty()) << "Run tools/fonts/subset.sh";
}

TEST_F(ViewsTest, ButtonsSoundWheneverTheyWereMade) {
    Button& button = engine.stage.OpenScene("Game", Stage::Load::Alone).world.AddChild("late").Add<Button>();
    button.sound = "moo";
    LogCapture log;
    button.Click();
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("sounds/moo.ogg")));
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
