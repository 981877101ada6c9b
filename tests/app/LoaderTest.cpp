#include "app/Engine.h"
#include "app/RunningAlready.h"
#include "engine/device/TempFolder.h"
#include "shell/ForceUpdateView.h"
#include "shell/LoaderCanvas.h"
#include "shell/LoaderController.h"

#include <gtest/gtest.h>

namespace {

class LoaderTest : public testing::Test {
protected:
    LoaderTest() {
        Object& object =
            engine.views.Instantiate("LoaderCanvas", engine.stage.OpenScene("Start", Stage::Load::Alone).ui);
        engine.stage.KeepAcrossScenes(object);
        canvas = object.Find<shell::LoaderCanvas>();
        canvas->RegisterUi(windows);
    }

    void Wait() {
        for (int i = 0; i < 10; ++i) {
            engine.loop.Step(.1f);
        }
    }

    const TempFolder temp;
    app::Engine engine{nullptr, temp.folder};
    Ref<shell::LoaderCanvas> canvas;
    shell::UIWindowContainer windows;
    shell::LoaderController loader{shell::ViewContainer<shell::LoaderView>(windows),
                                   shell::ViewContainer<shell::ForceUpdateView>(windows)};
};

TEST_F(LoaderTest, TheBarGrowsSoftlyAndEmptiesAtOnce) {
    engine.loop.Find("bar")->place.size.x = 404;  // including a frame of 2 on each side
    const struct {
        float progress;
        int frames;
        float width;
    } steps[] = {
        {.1f, 6, 0},    {.15f, 6, 60},  {.55f, 3, 140},  {.15f, 0, 60},
        {.55f, 6, 220}, {.33f, 0, 132}, {.334f, 6, 132},
    };
    engine.loop.Step(0);
    for (const auto& [progress, frames, width] : steps) {
        loader.SetProgressValue(progress);
        for (int i = 0; i < frames; ++i) {
            engine.loop.Step(.05f);
        }
        engine.loop.Step(0);
        EXPECT_NEAR(engine.loop.Find("loadingFiller")->Bounds().width, width, .1f) << progress;
    }
}

TEST_F(LoaderTest, CoversTheGameUntilItIsHidden) {
    EXPECT_TRUE(loader.LoaderVisible());
    engine.stage.OpenScene("Level", Stage::Load::Alone);
    loader.SetLoaderBgImage("loader_mistvale");
    EXPECT_EQ(engine.loop.Text("loader_mistvale"), "Misty Meadows");
    loader.SetDefaultLoaderBgImage();
    EXPECT_EQ(engine.loop.Text("loader_mistvale"), "");

    loader.Hide();
    Wait();
    EXPECT_FALSE(loader.LoaderVisible());
    loader.ShowLoader();
    const Promise<> hidden = loader.Hide();  // while it is still appearing
    Wait();
    EXPECT_TRUE(hidden.Done());
    EXPECT_FALSE(loader.LoaderVisible());
}

TEST_F(LoaderTest, WindowsOpenOverThePicture) {
    int updates = 0;
    loader.ShowForceUpdateDialog([&] { ++updates; });
    Wait();
    EXPECT_TRUE(engine.loop.Tap("btUpdate").hit);
    EXPECT_EQ(updates, 1);

    const Object& child = canvas->CreateChildView("ForceUpdate", engine.views, windows);
    engine.loop.Step(0);
    EXPECT_EQ(child.Bounds().Size(), Vec2(492, 424));  // stands in the middle, so it isn't stretched
    EXPECT_EQ(windows.GetWindows<shell::ForceUpdateView>().size(), 2u);
}

TEST(RunningAlready, IsToldToPlayersWhoStartTheGameAgain) {
    const TempFolder temp;
    app::Engine engine(nullptr, temp.folder);
    app::ShowRunningAlready(engine);
    for (int i = 0; i < 10; ++i) {
        engine.loop.Step(.1f);
    }
    EXPECT_EQ(engine.loop.Text("SystemDialog/titleText"), "Already here!");
    EXPECT_TRUE(engine.loop.Tap("SystemDialog/confirmButton").hit);
}

}  // namespace
