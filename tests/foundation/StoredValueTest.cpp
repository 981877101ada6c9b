#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Background.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "foundation/StoredValue.h"

#include <gmock/gmock.h>

#include <cstdint>
#include <vector>

using namespace foundation;

namespace {

enum class Language { German, Polish };
constexpr EnumName languageNames[] = {{"German", 0}, {"Polish", 1}};
constexpr std::span<const EnumName> NamesOf(Language) { return languageNames; }

class StoredValueTest : public testing::Test, protected TempFolder {
protected:
    template<class T>
    StoredValue<T> Stored(const char* key, T otherwise) {
        return {preferences, key, std::move(otherwise)};
    }

    Clock clock;
    Background background;
    Preferences preferences{folder, background, clock};
};

TEST_F(StoredValueTest, IsStoredInTheFormatOfItsType) {
    Stored("applied", false).Set(true);
    Stored<std::int64_t>("ticks", 0).Set(639'000'000'000'000'000);
    auto levels = Stored<std::vector<int>>("levels", {});
    levels.Edit().push_back(5);
    levels.Save();

    EXPECT_TRUE(Stored("applied", false).Get());
    EXPECT_EQ(preferences.Int("applied"), 1);
    EXPECT_EQ(Stored<std::int64_t>("ticks", 0).Get(), 639'000'000'000'000'000);
    EXPECT_EQ(preferences.Text("levels"), "[5]");

    levels.Clear();
    EXPECT_THAT(levels.Get(), testing::IsEmpty());
}

TEST_F(StoredValueTest, StoresEnumsByNameAndEmptyOptionals) {
    Stored("language", Language::German).Set(Language::Polish);
    EXPECT_EQ(preferences.Text("language"), "Polish");
    EXPECT_EQ(Stored("language", Language::German).Get(), Language::Polish);

    Stored<std::optional<int>>("user", 5).Set(std::nullopt);
    EXPECT_EQ(preferences.Text("user"), "$null");
    EXPECT_EQ(Stored<std::optional<int>>("user", 5).Get(), std::nullopt);
}

TEST_F(StoredValueTest, CountsAsNeverStoredWhenItCannotBeRead) {
    const LogCapture console;
    preferences.Set("levels", "[1, oops");
    EXPECT_EQ(Stored<std::vector<int>>("levels", {7}).Get(), std::vector{7});
    preferences.Set("language", "Latin");
    EXPECT_EQ(Stored("language", Language::Polish).Get(), Language::Polish);
}

}  // namespace
