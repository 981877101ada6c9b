#include "definitions/Types.h"
#include "engine/device/Folder.h"
#include "gameevents/ChannelDefinitions.h"
#include "shell/DefinitionsHolder.h"

#include <gtest/gtest.h>

namespace gameevents {

namespace {

TEST(Channels, CanBeTunedFromOutside) {
    struct Remote {
        const char* text;
        int pause;  // after an event that wasn't taken
        std::size_t events;
    };
    const Remote cases[] = {
        {R"({"_id": "production", "_intervalToNextOfferAfterSkip": 7, "_items": [
             {"$type": "RewardEventModel", "_id": 3, "_offerDurationSec": 9,
              "_anotherPrice": {"$type": "HardCurrencyPrice", "_amount": 1},
              "_rewards": [{"$type": "PieCurrencyReward", "_amount": 1}]},
             {"$type": "BuildingDurationDecreaseEventModel", "_id": 4, "_offerDurationSec": 9,
              "_appliedDurationSec": 9, "_multiplier": 0, "_anotherPrice": {"$type": "FreePrice"},
              "_rewards": [{"$type": "EmptyReward"}]}]})",
         7, 2},
        {R"({"_id": "production", "_intervalToNextOfferAfterSkip": 7, "_items": [
             {"$type": "RewardEventModel", "_id": 3, "_anotherPrice": {"$type": "FreePrice"}}]})",
         60, 5},
        {R"({"_id": "production", "_intervalToNextOfferAfterSkip": 7, "_items": [
             {"$type": "FarmBuildingProductionIncreaseEventModel", "_id": 3, "_offerDurationSec": 9,
              "_appliedDurationSec": 9, "_multiplier": -2, "_anotherPrice": {"$type": "FreePrice"},
              "_rewards": [{"$type": "EmptyReward"}]}]})",
         60, 5},
        {R"({"_id": "unknown", "_intervalToNextOfferAfterSkip": 7})", 60, 5},
        {R"({"_id": "production", "_intervalToNextOfferAfterSkip": "soon"})", 60, 5},
        {"<html>", 60, 5},
    };
    shell::DefinitionsHolder data(shell::GameTables(), definitions::DataTypes());
    data.Load(Folder::Documents());
    for (const Remote& remote : cases) {
        ChannelDefinitions channels(data);
        channels.TakeRemote(remote.text);
        ASSERT_EQ(channels.All().size(), 2u);
        EXPECT_EQ(channels.All().front().intervalToNextOfferAfterSkip, remote.pause) << remote.text;
        EXPECT_EQ(channels.All().front().items.size(), remote.events) << remote.text;
    }
}

}  // namespace

}  // namespace gameevents
