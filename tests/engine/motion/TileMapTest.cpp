#include "engine/motion/TileMap.h"

#include <gmock/gmock.h>

namespace {

TEST(TileMap, FindsCellsInAnObliqueGrid) {
    const TileMap road({{.2f, -1}, {-.2f, -1}, {3, -1}});
    for (const Vec2i cell : {Vec2i{0, 0}, Vec2i{9, 12}, Vec2i{-4, 7}}) {
        EXPECT_EQ(road.CellAt(road.PlaceOf(cell)), cell);
        EXPECT_EQ(road.CellAt(road.PlaceOf(cell) + Vec2{.05f, .2f}), cell);
    }
    EXPECT_EQ(road.PlaceOf({1, 0}), Vec2(3.2f, -2));
}

TEST(TileMap, KnowsWhichCellsCarryATile) {
    TileMap plants{Matrix()};
    plants.SetTile({2, -1}, "bush");
    plants.SetTile({-3, 4}, "bush");
    plants.SetTile({-3, 4}, "tree");
    plants.SetTile({0, 0}, "rocks");
    plants.SetTile({0, 0}, "");
    EXPECT_EQ(plants.TileAt({-3, 4}), "tree");
    EXPECT_EQ(plants.TileAt({0, 0}), "");
    EXPECT_THAT(plants.Cells(), testing::ElementsAre(Vec2i{2, -1}, Vec2i{-3, 4}));
}

}  // namespace
