#include "engine/core/Flags.h"
#include "engine/core/Geometry.h"
#include "engine/core/Members.h"

#include <gtest/gtest.h>

namespace {

enum class Zone { None, Barn, Road, All };
constexpr EnumName zoneNames[] = {{"None", 0}, {"Barn", 1}, {"Road", 2}, {"All", 3}};
constexpr std::span<const EnumName> NamesOf(Zone) { return zoneNames; }

struct Town {
    void Visit(Fields& f) { f("open", open)("turn", turn)("size", size); }
    Flags<Zone> open = Zone::Road;
    Rotation turn;
    Vec4 size;
};

std::string ReadAndWrite(std::string_view text) {
    Town town;
    JsonMistakes mistakes;
    EXPECT_TRUE(ReadJson("town.json", text, TypeList(), town, mistakes));
    return WriteJson(TypeList(), town);
}

TEST(Fields, HaveFlagsAsNamesAndRotationsAsPositiveAngles) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"open":["Barn"],"turn":[-90,720,45],"size":[1,2,3,4]})",
         R"({"open":["None","Barn"],"turn":[270.0,0.0,45.0],"size":[1.0,2.0,3.0,4.0]})"},
        {R"({"open":["Barn, Road","Sky"],"turn":[1,2],"size":[1]})",
         R"({"open":["None","Barn","Road","All"],"turn":[0.0,0.0,0.0],"size":[0.0,0.0,0.0,0.0]})"},
        {R"({"open":[]})", R"({"open":["None"],"turn":[0.0,0.0,0.0],"size":[0.0,0.0,0.0,0.0]})"},
        {R"({})", R"({"open":["None","Road"],"turn":[0.0,0.0,0.0],"size":[0.0,0.0,0.0,0.0]})"},
    };
    for (const auto& [text, written] : cases) {
        EXPECT_EQ(ReadAndWrite(text), written);
    }
}

TEST(Fields, AreReachedByTheirName) {
    Town town;
    EXPECT_EQ(GetFieldValue<Vec4>(town, "size"), Vec4());
    EXPECT_TRUE(SetFieldValue(town, "size", Vec4{1, 2, 3, 4}));
    EXPECT_EQ(town.size.w, 4);
    EXPECT_FALSE(SetFieldValue(town, "weight", 5));
    EXPECT_FALSE(SetFieldValue(town, "size", 5));
}

TEST(Flags, AreAddedAndTakenAway) {
    const Flags<Zone> all = Flags<Zone>(Zone::Barn).With(Zone::Road);
    EXPECT_EQ(all, Flags<Zone>(Zone::All));
    EXPECT_TRUE(all.Has(Zone::Barn) && all.Has(Zone::None));
    EXPECT_FALSE(all.With(Zone::Barn, false).Has(Zone::All));
    EXPECT_EQ(all.Remove(Zone::Barn), Flags<Zone>(Zone::Road));
}

TEST(TypeList, FindsAClassByItsFormerNameAndInAnyCase) {
    const Type type = Class<Town>("Places.Farm.Town").Formerly("Farm.Village");
    const TypeList types = TypeList().Add(type);
    for (const char* name : {"Places.Farm.Town", "Farm.Town", "Old.Farm.Town", "Town", "Farm.Village",
                             "Old.Farm.Village", "places.farm.town", "TOWN"}) {
        EXPECT_EQ(types.Find(name), &type) << name;
    }
    for (const char* name : {"", "City.Town", "Village", "own"}) {
        EXPECT_EQ(types.Find(name), nullptr) << name;
    }
}

}  // namespace
