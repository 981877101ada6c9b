#include "HudStage.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/stage/CanvasScaler.h"
#include "engine/stage/GfxUtils.h"
#include "engine/stage/Label.h"
#include "engine/stage/RtManager.h"
#include "shell/FillProgress.h"
#include "ui/InfoViews.h"
#include "ui/TextureSheetAnimation.h"
#include "ui/TweenExtensions.h"
#include "ui/UIGradient.h"
#include "ui/UIViewFactory.h"

#include <gtest/gtest.h>

namespace {

class ControlsTest : public testing::Test, protected HudStage {
protected:
    Object& Show(const std::string& text) {
        folder.Write("views/Test.view", text);
        own = std::make_unique<Views>(folder, looks, components, nullptr);
        return own->Instantiate("Test", ui);
    }

    std::unique_ptr<Views> own;  // of the test's folder
};

TEST_F(ControlsTest, APanelMovesUpOrDownIntoTheSafeArea) {
    loop.safeArea = {0, 40, 0, 20};  // from -460 to 440
    // In a parent twice as large.
    const std::pair<const char*, float> cases[] = {
        {"pos=0,200 size=100,40", 200}, {"pos=0,215 size=100,40", 210},  {"pos=0,-235 size=100,40", -220},
        {"size=100,1000", 20},          {"pos=-135,0 size=100,40", 210},
    };
    for (const auto& [place, expected] : cases) {
        Object& root =
            Show(std::string("box at=fill\n  + UIRootView\n  box mainScreen\n  box windowsRoot scale=2\n"
                             "    box panel scale=.5 ") +
                 place +
                 "\n      + DockInSafeArea\n  box overlayRoot\n  box tutorialRoot\n  box "
                 "windowsSafeArea at=safe\n");
        loop.Layout();
        EXPECT_EQ(root.FindObject("panel")->place.position.y, expected) << place;
    }
}

TEST_F(ControlsTest, AspectRatioScalerChoosesWidthOrHeight) {
    folder.Write("views/Canvas.view", "box at=fill\n  + AspectRatioScaler\n  + CanvasScaler\n");
    folder.Write("views/High.view",
                 "box at=fill\n  + AspectRatioScaler matchWidthOrHeight169=1\n  + CanvasScaler\n");
    own = std::make_unique<Views>(folder, looks, components, nullptr);
    const std::pair<Vec2i, float> cases[] = {{{2048, 1536}, 1}, {{1920, 1200}, .5f}, {{1920, 1080}, 0},
                                             {{2400, 1080}, 0}, {{1080, 1920}, 0},   {{1536, 2048}, 1}};
    for (const auto& [pixels, expected] : cases) {
        loop.SetScreen(pixels);
        EXPECT_EQ(own->Instantiate("Canvas", ui).Require<CanvasScaler>().MatchWidthOrHeight(), expected)
            << pixels.x;
    }
    EXPECT_EQ(AspectRatioK(AspectRatio::Aspect_20_9, AspectRatio::Aspect_20_9, {1080, 2400}), 0);
    // Twice as high: a canvas that keeps its height is drawn twice as large, so that half its width fits.
    loop.SetScreen({540, 1920});
    const Object& canvas = own->Instantiate("High", ui);
    loop.Layout();
    loop.Layout();
    EXPECT_EQ(canvas.scale, Vec2(2, 2));
    EXPECT_EQ(canvas.Bounds().Size(), Vec2(270, 960));
}

TEST_F(ControlsTest, GradientsColourFromBelow) {
    Object& object = Show(
        "box size=10,10 rot=180\n  + UIGradient topLeftColor=#ff0000 topRightColor=#ff0000 "
        "botLeftColor=#0000ff\n  + UIGradientWorld\n");
    const Rect shape{0, 0, 10, 10};
    const auto& corners = object.Require<ui::UIGradient>();
    EXPECT_EQ(corners.At({5, 0}, shape), Color(1, 0, 0));
    EXPECT_EQ(corners.At({0, 10}, shape), Color(0, 0, 1));
    EXPECT_EQ(corners.At({10, 10}, shape), Color());
    EXPECT_EQ(corners.At({5, 5}, {5, 5, 0, 0}), Color(1, 0, 0));
    EXPECT_EQ(object.Require<ui::UIGradientWorld>().At({5, 0}, shape), Color());  // turned over
}

TEST_F(ControlsTest, DoFadeAndPlayScaleAnimationReachTheirEnd) {
    Object& object = Show("label size=10,10 text=a outline=#102030\n");
    Label& label = object.Require<Label>();
    stage.looks = &looks;
    ui::DoFade(label, 0, .5f);
    ui::PlayScaleAnimation(object, .1f, 2, .2f, Ease::Linear, .2f);
    Wait(.1f);
    EXPECT_NE(object.scale, Vec2(1, 1));
    Wait(.8f);
    EXPECT_EQ(label.style.outline, "#10203000");
    EXPECT_EQ(object.scale, Vec2(1, 1));
}

TEST_F(ControlsTest, FillProgressReachesTheLastValue) {
    Object& bar = *Show("box size=100,20\n  panel bar at=fill part=.3\n").FindObject("bar");
    loop.Layout();
    shell::FillProgress(bar, .8f);
    shell::FillProgress(bar, .3f);
    Wait(1);
    EXPECT_EQ(bar.place.part.x, .3f);
    for (int i = 0; i < 100; ++i) {
        shell::FillProgress(bar, .8f);
        Wait(.05f);
    }
    EXPECT_EQ(bar.place.part.x, .8f);
}

TEST_F(ControlsTest, FilmsGoOnCellByCellAndPictureByPicture) {
    Object& object = Show(
        "box size=10,10\n  + TextureSheetAnimation dimensions=4,2 fps=10 startFrame=6\n"
        "  image shown pic=icon-coin\n    + SpriteAnimation sprites=a,b,c framePerSeconds=10 "
        "isEnabled=true\n");
    const auto& film = object.Require<ui::TextureSheetAnimation>();
    const std::string_view pictures[] = {"b", "c", "a", "b"};
    const int cells[] = {0, 3, 5, 0};
    for (int i = 0; i < 4; ++i) {
        stage.Update(.25f);
        EXPECT_EQ(film.Frame(), cells[i]);
        EXPECT_EQ(object.FindObject("shown")->GetGraphic()->Picture(), pictures[i]);
    }
}

TEST_F(ControlsTest, SkeletonCloneRendererFollowsItsTarget) {
    Object& object = Show(
        "box size=10,10\n  box cow\n    image head pic=icon-coin\n    image horn\n"
        "  box copy\n    + SkeletonCloneRenderer target=cow\n    image front\n    image back\n");
    const auto& cow = *object.FindObject("cow");
    const auto& copy = *object.FindObject("copy");
    cow.FindObject("head")->pose.rotation = 30;
    cow.FindObject("horn")->SetActive(false);
    Wait(.03f);
    EXPECT_EQ(copy.FindObject("front")->pose.rotation, 30);
    EXPECT_EQ(copy.FindObject("front")->GetGraphic()->Picture(), "icon-coin");
    EXPECT_FALSE(copy.FindObject("back")->ActiveSelf());
    object.FindObject("cow")->SetActive(false);
    Wait(.03f);
    EXPECT_EQ(copy.alpha, 0);
}

TEST_F(ControlsTest, NewsRunThroughOneAtATime) {
    Object& object = Show(
        "panel size=100,20 active=false\n  + NewsFeedView speed=100\n  scroll at=fill\n"
        "    label text font=18 size=0,20\n");
    auto& news = object.Require<ui::NewsFeedView>();
    const Promise<> first = news.ShowText("Rain");
    news.ShowText("Sun");
    Wait(.6f);
    EXPECT_TRUE(news.IsVisible());
    EXPECT_EQ(object.FindInChildren<Label>()->Text(), "Rain");
    Wait(3);
    EXPECT_FALSE(news.IsVisible());
    news.ShowText("Sun");
    Wait(.6f);
    EXPECT_EQ(object.FindInChildren<Label>()->Text(), "Sun");
}

TEST_F(ControlsTest, DestroyAndUnloadViewRemovesUnusedPictures) {
    Scope application("application");
    application.Give(views).Give(kit).Give(clock).Add<ui::UIViewFactory>();
    const std::string single = kit.Add(Bitmap(1, 1), {1, 1});
    const std::string shared = kit.Add(Bitmap(1, 1), {1, 1});
    Show("image pic=" + shared + " size=10,10\n");
    Object& view = Show("image pic=" + shared + " size=10,10\n  image pic=" + single + "\n");
    application.Get<ui::UIViewFactory>().DestroyAndUnloadView(view);
    const LogCapture log;
    EXPECT_TRUE(kit.Find(shared));
    EXPECT_FALSE(kit.Find(single));
}

TEST_F(ControlsTest, RtManagerMakesAndFreesScreenShots) {
    RtManager screens(loop, kit);
    std::string picture;
    screens.MakeScreenShot(picture);
    const std::string first = picture;
    screens.MakeBlurredScreenShot(picture);
    EXPECT_NE(picture, first);
    EXPECT_EQ(kit.Find(picture)->box.Size(), Vec2(540, 960));
    screens.FreeRt(picture);
    EXPECT_EQ(picture, "");
    const std::pair<Vec2i, Vec2i> sizes[] = {
        {{200, 100}, {100, 50}}, {{100, 200}, {50, 100}}, {{50, 50}, {50, 50}}};
    for (const auto& [from, to] : sizes) {
        const Bitmap small = RtManager::ResizeImage(Bitmap(from.x, from.y), {100, 100});
        EXPECT_EQ(Vec2i(small.width, small.height), to);
    }
}

}  // namespace
