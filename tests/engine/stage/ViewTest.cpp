#include "engine/core/Mistakes.h"
#include "engine/stage/Layout.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewBuilder.h"

#include <gmock/gmock.h>

namespace {

class Texts : public IViewTexts {
public:
    void Add(std::string_view name, std::string_view text) {
        _texts[std::string(name)] = ParseView(name, text, mistakes);
    }
    const ViewText* Find(std::string_view name) const override {
        const auto found = _texts.find(name);
        return found == _texts.end() ? nullptr : &found->second;
    }
    std::vector<std::string_view> Names() const override {
        std::vector<std::string_view> names;
        for (const auto& [name, text] : _texts) {
            names.push_back(name);
        }
        return names;
    }

    Mistakes mistakes;

private:
    std::map<std::string, ViewText, std::less<>> _texts;
};

class ViewTest : public testing::Test {
protected:
    std::unique_ptr<Object> Build(std::string_view name, const std::vector<ViewLine::Key>& parameters = {}) {
        ViewBuilder builder(stage, texts, texts.mistakes, dress);
        std::unique_ptr<Object> built = builder.Build(name, parameters);
        components = builder.Components();
        for (ViewComponent& component : components) {
            component.names = nullptr;
        }
        return built;
    }

    Stage stage;
    Texts texts;
    ViewBuilder::Dress dress = [](Object&, std::string_view, const ViewKeys&) {};
    std::vector<ViewComponent> components;
};

TEST_F(ViewTest, TemplatesTakeParametersKeysAndContent) {
    texts.Add("Frame", "param width=300\nbox size=$width,50\n  box title\n  box content\n");
    texts.Add(
        "Settings",
        "Frame width=200 rot=12\n  + SettingsView icon=$none price=$4\n  - tabs button=sound\n  row sound\n");
    const std::unique_ptr<Object> window = Build("Settings");
    EXPECT_EQ(window->place.size, Vec2(200, 50));
    EXPECT_EQ(window->rotation, 12);
    ASSERT_TRUE(window->FindObject("content/sound"));
    ASSERT_EQ(components.size(), 1u);
    EXPECT_EQ(components[0].object, window.get());
    EXPECT_EQ(components[0].fields[1].value, "$4");
    EXPECT_EQ(components[0].records[0].first, "tabs");
    EXPECT_THAT(texts.mistakes.All(), testing::ElementsAre("Settings.view:2: no parameter \"none\""));
}

TEST_F(ViewTest, EveryMistakeIsNamedAndTheRestStands) {
    texts.Add("Toggle", "param icon\nbox\n");
    texts.Add("Shop",
              "box\n  Togle a\n  Toggle b icn=x\n      box deep\n  box c size=1,two clor=red\n  box c "
              "active=no\nbox "
              "second\n");
    const std::unique_ptr<Object> shop = Build("Shop");
    EXPECT_TRUE(shop->FindObject("deep"));
    EXPECT_THAT(texts.mistakes.All(),
                testing::ElementsAre(
                    "Shop.view:4: indented too far", "Shop.view:7: a view file has one outermost object",
                    "Shop.view:2: no view file \"Togle\"; did you mean \"Toggle\"?",
                    "Shop.view:3: template Toggle has no parameter \"icn\"; did you mean \"icon\"?",
                    "Shop.view:5: unknown key \"clor\"; did you mean \"color\"?",
                    "Shop.view:5: size: \"two\" is no number",
                    "Shop.view:6: active: \"no\" is neither true nor false",
                    "Shop.view:6: two objects are called \"c\""));
}

TEST_F(ViewTest, AViewThatContainsItselfIsReported) {
    texts.Add("Shop", "box\n  Shelf a\n  Shelf b\n");
    texts.Add("Shelf", "box\n  Shop\n");
    const std::unique_ptr<Object> shop = Build("Shop");
    EXPECT_TRUE(shop->FindObject("b"));
    EXPECT_THAT(texts.mistakes.All(), testing::ElementsAre("Shelf.view:2: Shop stands in itself"));
}

TEST_F(ViewTest, RectCountsFromTheUpperLeftCornerAndPosFromTheNamedPoint) {
    texts.Add("Window",
              "box size=100,200\n  box a rect=10,20,30,40\n  box b at=top-right pos=5,6 size=20\n  box c "
              "at=fill-top inset=1,2,3 size=0,50\n");
    Object& parent = stage.OpenScene("Game", Stage::Load::Alone).ui;
    Object& window = stage.Enter(Build("Window"), parent);
    Layout({}).Arrange(parent, {0, 0, 100, 200});
    const auto placed = [&](const char* name) {
        const Object& object = *window.FindObject(name);
        return object.Bounds() + object.Position() + Vec2{50, 100};
    };
    EXPECT_EQ(placed("a"), Rect(10, 140, 30, 40));
    EXPECT_EQ(placed("b"), Rect(85, 186, 20, 20));
    EXPECT_EQ(placed("c"), Rect(1, 148, 96, 50));
}

}  // namespace
