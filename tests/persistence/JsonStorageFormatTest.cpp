#include "engine/core/BigInt.h"
#include "persistence/JsonStorageFormat.h"

#include <gmock/gmock.h>

namespace toys {

struct CoinsData final : persistence::IProfileSegmentData {
    void Visit(Fields& fields) {
        fields("_amount", amount)("_speed", speed);
        persistence::VisitVersion(fields);
    }
    BigInt amount;
    float speed = 2;
};

}  // namespace toys

template<>
Type Describe<toys::CoinsData>() {
    return Class<toys::CoinsData>("Toys.PlayerProfile.CoinsData").Is<persistence::IProfileSegmentData>();
}

namespace {

using namespace persistence;
using testing::ElementsAre;

const JsonStorageFormat& Format() {
    static const JsonStorageFormat format(TypeList().Add<toys::CoinsData>());
    return format;
}

constexpr std::string_view coins =
    R"({"t":"PlayerProfile.CoinsData","v":{"_amount":"6AM=","_speed":2.0,"Version":1}})";

std::string Filled(std::string_view pattern) {
    std::string text(pattern);
    for (std::size_t at; (at = text.find("COINS")) != text.npos;) {
        text.replace(at, 5, coins);
    }
    return text;
}

TEST(JsonStorageFormat, WritesWhatItReads) {
    const std::string text =
        Filled(R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":42,"System":[COINS],"Locations":[)"
               R"({"t":"Data.ProfileLocationJsonData","v":{"Version":1,"Id":"1","Data":[COINS,COINS]}},)"
               R"({"t":"Data.ProfileLocationJsonData","v":{"Version":1,"Id":"2"}}],)"
               R"("MiniGames":[{"t":"Data.ProfileMiniGameJsonData","v":{"Id":"x","Data":[]}}],)"
               R"("GameDataStorage":[]}})");
    JsonMistakes mistakes;
    const std::shared_ptr<ProfileData> profile = Format().DeserializeFromJson(text, mistakes);
    ASSERT_TRUE(profile);
    EXPECT_EQ(Format().SerializeToJson(profile), text);
    EXPECT_THAT(mistakes, ElementsAre());
}

TEST(JsonStorageFormat, LeavesOutWhatItDoesNotKnow) {
    const std::string text = Filled(
        R"({"tag":"Data.ProfileJsonData","object":{"Version":9,"Index":5,"Other":{},)"
        R"("Global":[{"t":"Old.Data","v":{"a":1}},COINS,null],"Locations":[null],)"
        R"("MiniGames":[{"t":"Serialization.Data.ProfileMiniGameJsonData","v":{"Id":"x","Data":[null]}}]}})");
    JsonMistakes mistakes;
    const std::shared_ptr<ProfileData> profile = Format().DeserializeFromJson(text, mistakes);
    ASSERT_TRUE(profile);
    EXPECT_EQ(
        Format().SerializeToJson(profile),
        Filled(R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":5,"Global":[COINS],"Locations":[],)"
               R"("MiniGames":[{"t":"Data.ProfileMiniGameJsonData","v":{"Id":"x","Data":[]}}]}})"));
    EXPECT_THAT(mistakes, ElementsAre("Global[0]: unknown class \"Old.Data\"", "Global: left out 2 of 3",
                                      "Locations: left out 1 of 1", "MiniGames \"x\": left out 1 of 1"));
}

TEST(JsonStorageFormat, RefusesTextsThatAreNoProfile) {
    for (const std::string text :
         {"", "{\"t\":\"Data.ProfileJsonData\",\"v\":{\"Ind", "[1]", "null", R"({"t":"Data.Other","v":{}})",
          "{}", R"({"error":"maintenance"})", R"({"t":"Data.ProfileJsonData","v":null})"}) {
        JsonMistakes mistakes;
        EXPECT_FALSE(Format().DeserializeFromJson(text, mistakes)) << text;
    }
}

}  // namespace
