#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Background.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"

#include <gmock/gmock.h>

namespace {

constexpr std::string_view sheet =
    "Term,English,Chinese\n"
    "Shop/Free,Free,免费\n"
    "Booster,\"x{0}, {1} left\",剩{1} x{0}\n"
    "Shop/New,New\n";

class LocalisationTest : public testing::Test, protected TempFolder {
protected:
    Background background;
    Clock clock;
    Preferences preferences{folder, background, clock};
    LogCapture console;
    Localisation texts{sheet, preferences};
    Lifetime life;
};

TEST_F(LocalisationTest, SpeaksTheChosenLanguage) {
    std::string shown;
    texts.changed.Subscribe(life, [&] { shown = texts.Translate("Shop/Free"); });
    EXPECT_EQ(texts.Translate("Booster", {"2", "3 h"}), "x2, 3 h left");
    EXPECT_TRUE(texts.Choose("Chinese"));
    EXPECT_EQ(shown, "免费");
    EXPECT_EQ(texts.Translate("Booster", {"2", "3 h"}), "剩3 h x2");
    EXPECT_FALSE(texts.Choose("Russian"));
    EXPECT_EQ(texts.Language(), "Chinese");
}

TEST_F(LocalisationTest, UsesTheFirstLanguageOrTheTermForMissingTexts) {
    texts.Choose("Chinese");
    EXPECT_EQ(texts.Translate("Shop/New"), "New");
    EXPECT_EQ(texts.Translate(""), "");
    EXPECT_EQ(texts.Translate("Shop/Missing"), "Shop/Missing");
    EXPECT_EQ(texts.Translate("Shop/Missing"), "Shop/Missing");
    EXPECT_THAT(console.Take(), testing::SizeIs(1));
}

TEST_F(LocalisationTest, StartsWithTheBestLanguage) {
    texts.Start("", "Russian");
    EXPECT_EQ(texts.Language(), "English");
    texts.Start("", "ChineseSimplified");
    EXPECT_EQ(texts.Language(), "Chinese");
    texts.Choose("English");
    texts.Start("", "ChineseSimplified");
    EXPECT_EQ(texts.Language(), "English");
    texts.Start("Chinese", "English");
    EXPECT_EQ(texts.Language(), "Chinese");
}

TEST_F(LocalisationTest, WorksWithoutASheet) {
    Localisation empty("", preferences);
    empty.Start("", "German");
    EXPECT_EQ(empty.Translate("Shop/Free"), "Shop/Free");
}

}  // namespace
