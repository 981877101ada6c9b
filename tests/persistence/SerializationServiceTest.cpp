#include "SavedGame.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/device/TempFolder.h"
#include "persistence/SerializationService.h"

#include <gmock/gmock.h>

namespace toys {

using namespace persistence;

template<char name>
struct Amount final : IProfileSegmentData {
    void Visit(Fields& fields) { fields("value", value); }
    int value = 0;
};
using Coins = Amount<'c'>;
using Barns = Amount<'b'>;
using Boosters = Amount<'x'>;

template<class T, SerializationScope scope>
class Keeper final : public ProfileSegmentSerializer<T> {
public:
    explicit Keeper(int start = 0) : value(start) {}
    SerializationScope Scope() const override { return scope; }
    bool IsTransferData() const override { return std::is_same_v<T, Boosters>; }

    int value;
    bool broken = false;

private:
    std::shared_ptr<T> DoSerialize() override {
        Expect(!broken, "broken");
        auto data = std::make_shared<T>();
        data->value = value;
        return data;
    }
    void DoDeserialize(const std::shared_ptr<T>& data) override {
        Expect(!broken, "broken");
        value = data->value;
    }
};

// One level of the game.
struct Level {
    explicit Level(SerializationService& service) {
        scope.Give<IProfileSegmentSerializer>(barns);
        scope.Give<IProfileSegmentSerializer>(boosters);
        scope.Give<IProfileSegmentSerializer>(coins);
        service.Resolve(scope);
    }
    Keeper<Coins, SerializationScope::Global> coins;
    Keeper<Barns, SerializationScope::Location> barns;
    Keeper<Boosters, SerializationScope::Location> boosters;
    Scope scope{"level"};
};

}  // namespace toys

template<>
Type Describe<toys::Coins>() {
    return Class<toys::Coins>("Toys.Coins").Is<toys::IProfileSegmentData>();
}
template<>
Type Describe<toys::Barns>() {
    return Class<toys::Barns>("Toys.Barns").Is<toys::IProfileSegmentData>();
}
template<>
Type Describe<toys::Boosters>() {
    return Class<toys::Boosters>("Toys.Boosters").Is<toys::IProfileSegmentData>();
}

namespace {

using namespace toys;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class SerializationServiceTest : public testing::Test, protected TempFolder {
protected:
    SerializationServiceTest() { game.Load(); }

    std::string Saved() const {
        const std::string text = game.profiles.SerializeProfileToJson();
        return text.substr(text.find("\"Index\""));
    }

    LogCapture console;
    SavedGame game{folder, TypeList().Add<Coins, Barns, Boosters>()};
    SerializationService service{game.life, game.profiles};
};

TEST_F(SerializationServiceTest, RestoresInTheNextRunWhatWasSaved) {
    int notices = 0;
    service.onSerializationCompleted.Subscribe(game.life, [&] { ++notices; });
    service.SetLocationToLoad("1");
    {
        Level level(service);
        level.coins.value = 5;
        level.barns.value = 7;
        service.Serialize(true);
        EXPECT_EQ(notices, 0);
        game.Wait();
        EXPECT_EQ(notices, 1);
    }
    SavedGame next(folder, TypeList().Add<Coins, Barns, Boosters>());
    next.Load();
    SerializationService other(next.life, next.profiles);
    other.SetLocationToLoad("1");
    Level level(other);
    other.Deserialize();
    EXPECT_EQ(level.coins.value, 5);
    EXPECT_EQ(level.barns.value, 7);

    other.SetLocationToLoad("2");
    other.Deserialize();
    EXPECT_THAT(console.Take(), Contains("Error: Location id=2 not found for loading, locations found: 1"));
}

TEST_F(SerializationServiceTest, LeavesBlockedScopesAsTheyAre) {
    Level level(service);
    service.Serialize(false);
    EXPECT_EQ(Saved(), R"("Index":1}})");  // there is no city yet

    service.SetLocationToLoad("1");
    service.Serialize(false);
    level.coins.value = level.barns.value = 9;
    service.EnableTag(SerializationTag::DisableLocation, Operation::All, false);
    service.EnableTag(SerializationTag::DisableLocation, Operation::All, false);
    service.Serialize(false);
    const std::string saved = Saved();
    EXPECT_THAT(saved, HasSubstr(R"({"t":"Toys.Coins","v":{"value":9}})"));
    EXPECT_THAT(saved, HasSubstr(R"({"t":"Toys.Barns","v":{"value":0}})"));

    service.EnableTag(SerializationTag::DisableLocation, Operation::Write, true);
    service.Serialize(false);
    EXPECT_THAT(Saved(), HasSubstr(R"({"t":"Toys.Barns","v":{"value":9}})"));
    level.barns.value = 1;
    service.Deserialize();
    EXPECT_EQ(level.barns.value, 1);
}

TEST(SerializationTag, BlocksAllOfThePlayersFarmsUnlessItNamesScopes) {
    EXPECT_EQ(SerializationTag::DisableByGameLoading.ToText(), "[System,Global,Location/Global.GameLoading]");
    EXPECT_EQ(SerializationTag::MiniGame.ToText(), "[MiniGame/Global.MiniGame]");
}

TEST_F(SerializationServiceTest, KeepsTheCityWhenItsLevelHasEnded) {
    service.SetLocationToLoad("1");
    {
        Level level(service);
        service.Serialize(false);
    }
    service.Serialize(false);
    EXPECT_THAT(Saved(), HasSubstr("Toys.Barns"));
}

TEST_F(SerializationServiceTest, TakesTheBoostersIntoTheNextCityInOneWrite) {
    service.SetLocationToLoad("3");
    Level level(service);
    level.boosters.value = 250;
    service.Serialize(false);
    service.EnableTag(SerializationTag::DisableByGameLoading, Operation::Write, false);
    {
        const SerializationService::Step step(service);
        service.RemoveLocation("3");
        service.AddLocation("4", true);
        service.SetLocationToLoad("4");
        service.SerializeTransferData();
        EXPECT_EQ(game.Index(), 1);
    }
    EXPECT_THAT(Saved(), HasSubstr(R"("Index":2,"Global":[{"t":"Toys.Coins","v":{"value":0}}],"Locations":[)"
                                   R"({"t":"Data.ProfileLocationJsonData","v":{"Version":1,"Id":"4","Data":[)"
                                   R"({"t":"Toys.Boosters","v":{"value":250}}]}}])"));
    EXPECT_THAT(service.ActiveLocationIds(), ElementsAre("4"));
}

TEST_F(SerializationServiceTest, SavesOnceAtTheEndOfAStep) {
    {
        const SerializationService::Step outer(service);
        {
            const SerializationService::Step inner(service);
            service.Serialize(false);
        }
        service.Serialize(false);
        EXPECT_EQ(game.Index(), 0);
    }
    EXPECT_EQ(game.Index(), 1);
}

TEST_F(SerializationServiceTest, SavesAllOrNothing) {
    service.SetLocationToLoad("1");
    Level level(service);
    service.Serialize(false);
    const std::string before = Saved();
    level.coins.value = 9;
    level.barns.broken = true;
    service.Serialize(false);
    EXPECT_EQ(Saved(), before);
    EXPECT_THAT(console.Take(), Contains(HasSubstr("broken")));
}

TEST_F(SerializationServiceTest, RestoresTheRestWhenOneFails) {
    service.SetLocationToLoad("1");
    Level level(service);
    level.boosters.value = 3;
    level.barns.value = 7;
    service.Serialize(false);
    level.boosters.value = 0;
    level.barns.broken = level.coins.broken = true;
    service.Deserialize();
    EXPECT_EQ(level.boosters.value, 3);

    level.barns.broken = level.coins.broken = false;
    level.barns.value = level.coins.value = 9;
    service.Serialize(false);
    game.Wait();
    const std::string saved = Saved();
    EXPECT_THAT(saved, HasSubstr(R"({"t":"Toys.Barns","v":{"value":7}})"));
    EXPECT_THAT(saved, HasSubstr(R"({"t":"Toys.Coins","v":{"value":9}})"));
    EXPECT_THAT(folder.List("Data"), Contains("Profile.save.incomplete"));

    service.Deserialize();
    level.barns.value = 8;
    service.Serialize(false);
    EXPECT_THAT(Saved(), HasSubstr(R"({"t":"Toys.Barns","v":{"value":8}})"));
}

}  // namespace
