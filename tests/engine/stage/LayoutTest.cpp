#include "engine/stage/Graphic.h"
#include "engine/stage/Layout.h"
#include "engine/stage/Stage.h"

#include <gtest/gtest.h>

namespace {

class Text : public Graphic {
public:
    explicit Text(float width) : _width(width) {}
    bool Present() const override { return _width > 0; }
    Vec2 SizeFor(Vec2 told) const override { return {told.x > 0 ? told.x : _width, 20}; }
    bool GivesWay() const override { return true; }
    void Draw(Painter&, Rect) override {}

private:
    float _width;
};

class LayoutTest : public testing::Test {
protected:
    LayoutTest() : parent(stage.OpenScene("Game", Stage::Load::Alone).ui) {}

    Object& Child(Object& in, Vec2 size) {
        Object& child = in.AddChild("child");
        child.place.size = size;
        return child;
    }

    // As seen by the parent, whose lower left corner is 0,0.
    Rect Placed(const Object& object) {
        Layout({}).Arrange(parent, {0, 0, 400, 800});
        return object.Bounds() + object.Position();
    }

    Stage stage;
    Object& parent;
};

TEST_F(LayoutTest, PlacesInAParent) {
    const struct {
        Place place;
        Rect expected;
    } cases[] = {
        {{.size = {100, 50}}, {150, 375, 100, 50}},
        {{.lower = {1, 1}, .upper = {1, 1}, .hold = {1, 1}, .position = {13, 16}, .size = {50, 50}},
         {363, 766, 50, 50}},
        {{.lower = {0, 0}, .upper = {1, 1}, .inset = {10, 20, 30, 40}}, {10, 40, 360, 740}},
        {{.lower = {0, 1}, .upper = {1, 1}, .hold = {.5f, 1}, .size = {0, 100}, .inset = {0, 20, 0, 0}},
         {0, 680, 400, 100}},
        {{.lower = {0, 0}, .upper = {1, 1}, .part = {.5f, .25f}}, {0, 0, 200, 200}},
    };
    for (const auto& [place, expected] : cases) {
        Object& child = parent.AddChild("child");
        child.place = place;
        EXPECT_EQ(Placed(child), expected);
    }
}

TEST_F(LayoutTest, ARowSharesItsRoom) {
    Object& row = Child(parent, {200, 40});
    row.place.lower = row.place.upper = row.place.hold = {0, 0};
    row.place.pivot = {0, 0};
    row.arrange = {.kind = Arrange::Kind::Row, .gap = {10, 0}};
    Object& icon = Child(row, {30, 30});
    Object& hidden = Child(row, {500, 30});
    hidden.SetActive(false);
    Object& label = Child(row, {});
    label.Add<Text>(60.f);
    EXPECT_EQ(Placed(icon), Rect(50, 5, 30, 30));  // both together stand in the middle
    EXPECT_EQ(Placed(label), Rect(90, 10, 60, 20));

    label.place.flex = 1;
    EXPECT_EQ(Placed(label), Rect(40, 10, 160, 20));

    label.place.flex = 0;
    Object& longText = Child(row, {});
    longText.Add<Text>(300.f);
    Placed(row);
    EXPECT_FLOAT_EQ(label.Bounds().width, 60 * 150.f / 360);  // with too little room, both labels give way
    EXPECT_FLOAT_EQ(icon.Bounds().width, 30);
}

TEST_F(LayoutTest, AColumnBeginsAtTheTopAndAGridGoesOnBelow) {
    Object& column = parent.AddChild("column");
    column.place = Place::Fill();
    column.place.pivot = {0, 0};
    column.arrange = {.kind = Arrange::Kind::Column, .gap = {0, 10}, .align = {.5f, 1}};
    Child(column, {100, 100});
    Object& grid = column.AddChild("grid");
    grid.place.pivot = {0, 0};
    grid.arrange = {.kind = Arrange::Kind::Grid, .gap = {20, 5}, .columns = 2};
    Child(grid, {50, 60});
    Child(grid, {50, 40});
    Object& third = Child(grid, {50, 40});
    EXPECT_EQ(Placed(grid), Rect(140, 585, 120, 105));
    EXPECT_EQ(third.Bounds() + third.Position(), Rect(35, 0, 50, 40));

    grid.arrange.columns = 0;  // counts as one
    EXPECT_EQ(Placed(third).height, 40);
    grid.arrange.columns = 2;

    column.arrange.scrolled = {0, 30};
    EXPECT_EQ(Placed(grid), Rect(140, 615, 120, 105));
}

}  // namespace
