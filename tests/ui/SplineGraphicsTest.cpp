#include "../engine/draw/BlankPainter.h"
#include "HudStage.h"
#include "engine/stage/Label.h"
#include "ui/UISplineMeshStrip.h"
#include "ui/UISplinePath.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <vector>

namespace {

struct Drawn final : BlankPainter {
    void Shape(std::string_view, std::span<const Corner> triangles, Look) override {
        corners.assign(triangles.begin(), triangles.end());
    }
    void Text(std::string_view, Vec2 baseline, float, Color, float degrees) override {
        letters.push_back({baseline.x, baseline.y, degrees});
    }

    std::vector<Corner> corners;
    std::vector<Vec3> letters;
};

struct SplineGraphics : testing::Test, HudStage {
    Object& Build(const std::string& text) {
        folder.Write("views/Test.view", text);
        own.emplace(folder, looks, components, nullptr);
        Object& object = own->Instantiate("Test", ui);
        EXPECT_THAT(own->GetMistakes().All(), testing::IsEmpty());
        loop.Step(0);
        return object;
    }

    static Drawn Draw(Graphic& graphic) {
        Drawn drawn;
        graphic.Show(drawn, graphic.Owner().Bounds());
        return drawn;
    }

    std::optional<Views> own;
};

constexpr const char* straight = "box spline\n  + BezierSpline points=0,0,80,0,170,0,250,0\n";

TEST_F(SplineGraphics, ABandReachesAsFarAsItIsFilled) {
    auto& band =
        *Build(std::string(straight) +
               "  box\n    + UISplineMeshStrip width=10 vertexStepSize=25 uvScale=2 startOffset=50\n")
             .FindInChildren<ui::UISplineMeshStrip>();
    const struct {
        float fill;
        float end;
    } cases[] = {{.5f, 150}, {.505f, 150}, {.6f, 170}, {1.7f, 250}, {.995f, 250}, {0, 0}, {.004f, 0}};
    for (const auto& [fill, end] : cases) {
        band.SetFillAmount(fill);
        float last = 0;
        for (const Painter::Corner& corner : Draw(band).corners) {
            last = std::max(last, corner.at.x);
            EXPECT_NEAR(std::abs(corner.at.y), 5, .01f);
            EXPECT_GE(corner.at.x, 49.9f);
            EXPECT_LE(corner.part.x, 1.001f);
        }
        EXPECT_NEAR(last, end, .1f) << fill;
    }
}

TEST_F(SplineGraphics, DotsChangeOneAfterAnother) {
    auto& dots = *Build(std::string(straight) +
                        "  box\n    + UISplinePath pointSize=8 stepSize=64 endOffset=50 emptyColor=#000000\n")
                      .FindInChildren<ui::UISplinePath>();
    const auto colors = [&] {
        std::string text;
        const Drawn drawn = Draw(dots);
        for (std::size_t i = 0; i < drawn.corners.size(); i += 6) {
            const float light = drawn.corners[i].color.r;
            text += light == 0 ? '0' : light == 1 ? '1' : '.';
        }
        return text;
    };
    EXPECT_EQ(colors(), "0000");
    const Promise<> first = dots.FillPathWithAnim();
    Wait(.9f);
    EXPECT_EQ(colors(), "..00");
    EXPECT_TRUE(first.Pending());
    Wait(.3f);
    EXPECT_EQ(colors(), "1..0");
    EXPECT_TRUE(first.Done());
    Wait(1.5f);
    EXPECT_EQ(colors(), "1111");
    EXPECT_TRUE(dots.IsFilled());

    const Promise<> stopped = dots.FillPathWithAnim();
    dots.Owner().SetActive(false);
    EXPECT_TRUE(stopped.Done());
}

TEST_F(SplineGraphics, LettersStandOnTheirCurve) {
    const auto written = [this](const std::string& points) {
        return Draw(*Build("box spline\n  + BezierSpline points=" + points +
                           "\n  label text=mm font=20\n    + UICurvedLabel\n")
                         .FindInChildren<Label>())
            .letters;
    };
    const std::vector<Vec3> flat = written("-100,0,-50,0,50,0,100,0");
    const std::vector<Vec3> rising = written("-100,-100,-50,-50,50,50,100,100");
    ASSERT_EQ(flat.size(), 2u);
    ASSERT_EQ(rising.size(), 2u);
    EXPECT_NEAR(flat[0].y, flat[1].y, .01f);
    EXPECT_NEAR(flat[1].z, 0, .01f);
    EXPECT_NEAR(rising[1].z, 45, .5f);
    EXPECT_NEAR(rising[1].y - rising[0].y, flat[1].x - flat[0].x, .1f);
}

}  // namespace
