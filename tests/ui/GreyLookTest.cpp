#include "HudStage.h"
#include "engine/stage/Image.h"
#include "ui/UIMaterialReplace.h"

#include <gmock/gmock.h>

namespace {

using ui::UIMaterialReplace;

// A card, and what should be grey in it.
class GreyLookTest : public testing::Test, protected HudStage {
protected:
    UIMaterialReplace& Card(const std::string& fields) {
        std::string text = "panel card pic=ui-card\n  + UIMaterialReplace " + fields +
                           "\n  panel button pic=ui-button-blue off=ui-button-grey\n    image icon "
                           "pic=icon-coin\n  label name text=Rosa\n";
        folder.Write("views/Card.view", text);
        own = std::make_unique<Views>(folder, looks, components, nullptr);
        return own->Instantiate("Card", ui).Require<UIMaterialReplace>();
    }

    static std::string Grey(const UIMaterialReplace& of) {
        std::string names;
        for (const Graphic* graphic : of.Owner().FindAllInChildren<Graphic>(Object::Inactive::Include)) {
            names += graphic->look == Look::Grey ? graphic->Owner().name + " " : "";
        }
        return names;
    }

    std::unique_ptr<Views> own;  // of the test's folder
};

TEST_F(GreyLookTest, AViewNamesWhatLosesItsColour) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "card button icon name "},
        {"textMaterial=Normal", "card button icon "},
        {"excludeObjects=card,button", "icon name "},
        {"excludeObjects=button", "card icon name "},
        {"\n  - objects root=button\n  - objects root=name includeChildren=false", "button icon name "},
        {"\n  - objects root=card includeChildren=false", "card "},
    };
    for (const auto& [fields, expected] : cases) {
        UIMaterialReplace& card = Card(fields);
        card.SetReplaced();
        EXPECT_EQ(Grey(card), expected) << fields;
        card.SetNormal();
        EXPECT_EQ(Grey(card), "") << fields;
        EXPECT_THAT(own->GetMistakes().All(), testing::IsEmpty());
    }
}

TEST_F(GreyLookTest, SetNormalRestoresEveryLook) {
    UIMaterialReplace& card = Card("");
    Object& button = *card.Owner().FindObject("button");
    Image& icon = button.FindObject("icon")->Require<Image>();
    icon.look = Look::Mask;
    card.SetNormal();
    card.SetReplaced();
    EXPECT_EQ(button.GetGraphic()->Picture(), "ui-button-grey");
    card.SetObjectExcluded(button, true);
    EXPECT_EQ(Grey(card), "card name ");
    EXPECT_EQ(icon.look, Look::Mask);
    card.SetObjectExcluded(button, false);
    card.SetReplaced();
    EXPECT_EQ(Grey(card), "card button icon name ");
    card.SetNormal();
    EXPECT_EQ(icon.look, Look::Mask);
    EXPECT_EQ(button.GetGraphic()->Picture(), "ui-button-blue");
}

}  // namespace
