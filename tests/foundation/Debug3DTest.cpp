#include "engine/core/Clock.h"
#include "engine/device/TempFolder.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/stage/Loop.h"
#include "engine/stage/Stage.h"
#include "foundation/Debug3D.h"
#include "foundation/RuntimeScreenshotMaker.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

namespace {

TEST(Debug3D, ShowsALineForOneFrame) {
    const Folder assets = Folder::Assets();
    Kit kit{assets};
    const Letters letters{assets};
    Canvas canvas{nullptr, kit, letters};
    Clock clock;
    Stage stage;
    Loop loop{clock, stage, canvas, nullptr};
    auto& lines = stage.OpenScene("Valley", Stage::Load::Alone).world.Add<foundation::Debug3D>();
    const auto countRed = [&] {
        const Promise<Bitmap> picture = foundation::CaptureScreenshot(loop);
        loop.Step(.1f);
        return std::ranges::count(picture.Value().pixels, 0xFFFF0000);
    };
    EXPECT_EQ(countRed(), 0);
    lines.DrawCylinder({}, {1, 0, 0}, {0, 0, 1}, 3, 4, 16, {1, 0, 0});
    EXPECT_GT(countRed(), 100);
    EXPECT_EQ(countRed(), 0);
    lines.DrawCircle({}, {1, 0, 0}, {0, 1, 0}, 3, 2, {1, 0, 0});
    EXPECT_EQ(countRed(), 0);

    const TempFolder temp;
    const std::string file = temp.root / "valley.png";
    EXPECT_TRUE(foundation::ExportScreenToPng(loop, loop.cameras.world, file, Vec2{50, 0}));
    EXPECT_TRUE(std::filesystem::exists(file));
    EXPECT_EQ(loop.cameras.world.position, Vec2());
    EXPECT_TRUE(loop.cameras.ui.on);
}

}  // namespace
