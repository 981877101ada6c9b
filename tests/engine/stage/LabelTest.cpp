#include "../draw/BlankPainter.h"
#include "engine/core/Clock.h"
#include "engine/device/Background.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "engine/draw/Art.h"
#include "engine/stage/Gradient.h"
#include "engine/stage/Label.h"
#include "engine/stage/Layout.h"
#include "engine/stage/Stage.h"
#include "engine/stage/TextField.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

// Every letter is half as wide as it is high.
struct SquareArt final : IArt {
    const Piece* Find(std::string_view) const override { return nullptr; }
    float Width(std::string_view text, float size) const override {
        return static_cast<float>(text.size()) * size / 2;
    }
};

// Notes what is written where.
struct Writer final : BlankPainter {
    void Picture(std::string_view name, Rect room, Look, Color, float) override {
        written += fmt::format("[{} {}] ", name, room.width);
    }
    void Text(std::string_view text, Vec2 at, float size, Color color, float) override {
        written += fmt::format("{}@{:.0f},{:.0f}", text, at.x, at.y);
        written += size == 20 ? "" : fmt::format("/{}", size);
        written += color == Color() ? " " : ToText(color) + " ";
    }

    std::string written;
};

class LabelTest : public testing::Test, protected TempFolder {
protected:
    Label& Show(std::string_view text, Vec2 size = {200, 100}) {
        Object& object = stage.Scenes().front()->ui.AddChild("label");
        object.place.size = size;
        Label& label = object.Add<Label>(looks);
        label.style.color = "white";
        label.style.align = {0, 1};
        label.SetText(text);
        Layout({}).Arrange(stage.Scenes().front()->ui, {0, 0, 200, 100});
        return label;
    }
    static std::string Written(Label& label) {
        Writer writer;
        label.Show(writer, {0, 0, 200, 100});
        return writer.written;
    }

    SquareArt art;
    Background background;
    Clock clock;
    Preferences preferences{folder, background, clock};
    Localisation texts{"Term,English\n", preferences};
    const Palette colors{{{"white", "#ffffff"}, {"good", "#00ff00"}}};
    const WordTable icons{{"soft", "icon-coin"}};
    const Looks looks{art, colors, icons, texts};
    Stage stage;
};

TEST_F(LabelTest, TagsChangeTheLettersAndOtherBracketsAreText) {
    const std::pair<const char*, const char*> cases[] = {
        {"1 < 2 and 3 > 2", "1 < 2 and 3 > 2@0,84 "},
        {"a<b>b</b> <i>", "a@0,84 b@10,84  <i>@20,84 "},
        {"<sprite name=soft> 5", "[icon-coin 26]  5@26,84 "},
        {"<color=#ff0000>a</color>b", "a@0,84#FF0000 b@10,84 "},
        {"<style=good>a", "a@0,84#00FF00 "},
        {"<size=30>a</size>b", "a@0,84/30 b@15,84 "},
        {"a<size=50%>b<sprite name=soft>", "a@0,84 b@10,84/10 [icon-coin 13] "},
        {"<voffset=2>a<voffset=-.5em>b</voffset>c", "a@0,86 b@10,74 c@20,84 "},
        {"a\nb", "a@0,84 b@0,59 "},
    };
    for (const auto& [text, expected] : cases) {
        EXPECT_EQ(Written(Show(text)), expected) << text;
    }
}

TEST_F(LabelTest, AGradientColoursLetterByLetter) {
    struct ToTheRight final : Gradient {
        Color At(Vec2 place, Rect shape) const override { return {(place.x - shape.x) / shape.width, 1, 1}; }
    };
    stage.looks = &looks;
    Label& label = Show("ab");
    ToTheRight& gradient = label.Owner().Add<ToTheRight>();
    EXPECT_EQ(Written(label), "a@0,84#40FFFF b@10,84#BFFFFF ");
    gradient.SetOn(false);
    EXPECT_EQ(Written(label), "ab@0,84 ");
}

TEST_F(LabelTest, LineBreaksTakeRoom) {
    EXPECT_EQ(Show("long\na", {}).Owner().Bounds().Size(), Vec2(40, 50));
    Label& label = Show("aaaa bbbb\ncc dd");
    label.style.wrap = true;
    label.style.size = 60;
    EXPECT_EQ(Written(label), "aaaa @0,52/60 bbbb@0,-22/60 cc @0,-97/60 dd@90,-97/60 ");
}

TEST_F(LabelTest, ChineseBreaksBesideAnyCharacterThatMayBeginALine) {
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"Two  words", {"Two  ", "words"}},
        {"升到10级！点它", {"升", "到", "10级！", "点", "它"}},
        {"x2，持续30秒", {"x2，", "持", "续", "30秒"}},
        {"看《农场》", {"看", "《农", "场》"}},
        {"Cow\u00A0Farm: 奶牛\u00A0· 场", {"Cow\u00A0Farm: ", "奶", "牛\u00A0· ", "场"}},
    };
    for (const auto& [text, words] : cases) {
        std::vector<std::string> lines;
        for (const TextLine& line : Typesetter(art, 20).Broken(ReadTags(text, looks), 1)) {
            lines.push_back(line.front().text);
        }
        EXPECT_EQ(lines, words);
    }
}

TEST_F(LabelTest, FindsTheLinkUnderAFinger) {
    Label& label = Show("a <link=\"https://barnroad.games/terms\">terms</link>\n<link=b>b</link>");
    const std::pair<Vec2, const char*> cases[] = {
        {{-95, 40}, ""},  {{-75, 40}, "https://barnroad.games/terms"}, {{-75, 10}, ""}, {{-95, 15}, "b"},
        {{-95, -20}, ""},
    };
    for (const auto& [place, expected] : cases) {
        EXPECT_EQ(label.LinkAt(place), expected) << place.x << ", " << place.y;
    }
    EXPECT_TRUE(label.Solid());
    label.SetText("a");
    EXPECT_FALSE(label.Solid());
}

TEST_F(LabelTest, ATextFieldMakesItEditable) {
    Label& label = Show("http://");
    TextField& field = label.Owner().Add<TextField>();
    ITouchable& touchable = field;
    touchable.Released({}, true);
    ASSERT_TRUE(field.IsWrittenIn());
    for (const std::string_view typed : {"s", "\b", "\u00e9", "\b", "a"}) {
        field.Type(typed);
    }
    EXPECT_EQ(label.Text(), "http://a|");
    field.Type("\n");
    EXPECT_FALSE(field.IsWrittenIn());
    EXPECT_EQ(field.Text(), "http://a");
    EXPECT_EQ(label.Text(), "http://a");
}

}  // namespace
