#include "../engine/draw/BlankPainter.h"
#include "HudStage.h"
#include "engine/stage/Image.h"
#include "ui/PanningUI.h"
#include "ui/UIMeshSlicer.h"

#include <gmock/gmock.h>

#include <vector>

namespace {

struct Shapes final : BlankPainter {
    void Picture(std::string_view, Rect, Look, Color, float) override { ++whole; }
    void Nine(std::string_view, Rect, Look, Color) override { ++whole; }
    void Shape(std::string_view, std::span<const Corner> triangles, Look) override {
        corners.assign(triangles.begin(), triangles.end());
    }

    int whole = 0;
    std::vector<Corner> corners;
};

struct Patterns : testing::Test, HudStage {};

TEST_F(Patterns, APictureIsCutAlongALine) {
    Object& object = ui.AddChild("picture");
    Image& image = object.Add<Image>(looks, true);
    image.SetPicture("icon-coin");
    auto& slicer = object.Add<ui::UIMeshSlicer>();
    slicer.SetSliceLocal({0, 0}, 90);
    for (const float angle : {90.f, 270.f}) {
        slicer.SetSliceLocal({0, 0}, angle);
        Shapes drawn;
        image.Show(drawn, {-50, -50, 100, 100});
        ASSERT_EQ(drawn.corners.size(), 9u);
        for (const Painter::Corner& corner : drawn.corners) {
            EXPECT_GE(corner.at.x * (angle == 90 ? 1 : -1), -.01f);
            EXPECT_NEAR(corner.part.x, corner.at.x / 100 + .5f, .01f);
        }
    }
}

TEST_F(Patterns, APatternCoversItsPanelHoweverItIsTurned) {
    Object& panel = ui.AddChild("panel");
    panel.place.size = {300, 400};
    auto& pattern = panel.Add<ui::PanningUI>();
    pattern.repeatCount = {2, 1};
    pattern.scroll = {.1f, 0};
    Wait(.1f);
    EXPECT_EQ(panel.place.size, Vec2(500, 500));
    pattern.offset = {.5f, 0};
    Shapes drawn;
    pattern.Draw(drawn, {0, 0, 500, 500});
    EXPECT_EQ(drawn.corners.size(), 3 * 6u);
}

}  // namespace
