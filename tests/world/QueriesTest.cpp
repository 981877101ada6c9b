#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

using namespace world;
using definitions::BuildingTypeEnum;

namespace {

TEST(Queries, CountBuildingsByTheirNumbers) {
    GameNews news;
    GameWorld game(news);
    EXPECT_EQ(GetCountAllBuildings(game), 0);
    for (int number = 0; number < 6; ++number) {
        const Entity building = game.Create();
        building.Add<BuildingNumber>(number);
        building.Set<Opened>(number < 4);
        if (number >= 2 && number < 5) {
            building.Add<BusinessBuilding>(1.);
        }
    }
    EXPECT_EQ(GetCountBuildings(game, BuildingTypeEnum::None), 5);
    EXPECT_EQ(GetCountBuildings(game, BuildingTypeEnum::Business), 4);
    EXPECT_EQ(GetCountBuildings(game, BuildingTypeEnum::Barn), 0);
    EXPECT_EQ(GetMaxOpenedNumberBuilding(game), 3);
    EXPECT_EQ(GetBuildingTypeEnum(GetBuildingEntity(game, 9)), BuildingTypeEnum::None);
}

}  // namespace
