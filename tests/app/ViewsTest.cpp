#include "../engine/device/Until.h"
#include "app/Engine.h"
#include "engine/core/Csv.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/device/Document.h"
#include "engine/device/TempFolder.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

#include <gmock/gmock.h>

namespace {

// Texts that the game writes into its views, each with the longest value that may fill it.
struct Shown {
    const char* label;
    const char* terms;  // the beginning and the end of their names
    const char* end = "";
    const char* value = "Buildings/Candies";
};
constexpr Shown places[] = {
    {"ShopManagerItem/nameText", "Managers/"},
    {"ManagerDetailed/titleText", "Managers/"},
    {"ManagerDetailed/farmText", "Buildings/"},
    {"BuildingManagers/titleText", "Buildings/"},
    {"BuildingManagers/automationTypeText", "Window/BuildingManagerView/Automation/"},
    {"BuildingManagers/automationManagerRequiredText", "Window/BuildingManagerView/UpgradeToHire/"},
    {"CollectionItem/nameText", "Collections/Card/"},
    {"CollectionItem/nameText", "Collections/", "/Name"},
    {"CollectionList/lbTitleLoc", "Collections/", "/Name"},
    {"CollectionItemShop/descTxt", "Window/CollectionItemShop/Info/", "", "Levels/4/Name"},
    {"CollectionItemShop/txtWarning", "Window/CollectionItemShop/ReachLevel", "", "Levels/4/Name"},
    {"ChestInfo/titleText", "Chests/"},
    {"ShopChestItem/titleLabel", "Chests/"},
    {"OfferChestItem/titleLabel", "Chests/"},
    {"BonusLevelChestReward/chestName", "Chests/"},
    {"Chest/chestName", "Chests/"},
    {"CurrencyItem/nameText", "Shop/ThematicEventScore"},
    {"CurrencyItem/nameText", "Shop/IdleTime"},
    {"Pack/lastCallName", "Shop/Items/City"},
    {"ShopCurrencyItem/titleLabel", "Shop/Size/"},
    {"ShopPackItem/titleLabel", "Shop/Items/City"},
    {"Quest/questText", "Quests/Level100/Title"},
    {"Quest/questText", "Quests/Hire/Title"},
    {"QuestInfo/titleText", "Quests/Hire/Title"},
    {"QuestInfo/requirements", "Quests/", "/Text"},
    {"TutorialBubble/bubbleText", "Tutorial/"},
    {"TutorialBubble/npcNameLeftLcl", "Window/Tutorial/Npc/"},
    {"MonetizationEvent/textDescription", "Window/MonetizationEvent/Des"},
    {"BonusLevelCard/name", "Levels/", "/Name"},
    {"BonusLevelCard/npc", "Levels/", "/Npc"},
    {"DetailedBonusLevels/description", "Levels/", "/Desc"},
    {"NoticeReward/titleText", "Window/", "/Title"},
    {"NoticeReward/itemName", "Window/", "/Term", "Managers/MV_Train_Animal"},
    {"UnitUi/name", "Shelter/Units/"},
};

// The same for numbers, as they are after months in the last city.
constexpr const char* numbers[][2] = {
    {"BuildingManagers/purchaseAutomationManagerPriceText", "Hire <sprite name=soft> 99.9 MM"},
    {"BuildingUpgrade/priceTextNormal", "<sprite name=soft> 99.9 MM"},
    {"BuildingUpgrade/priceTextDisabled", "<sprite name=soft> 99.9 MM"},
    {"BuildingUpgrade/priceTextToPurchase", "<sprite name=soft> 99.9 MM"},
    {"BuildingUpgrade/countUpgradeText", "1970 <size=90%>+29"},
    {"FarmSlot/accumulatedResources", "99.9 MM"},
    {"CurrencyItem/amountText", "x99.9 MM"},
    {"Gauge/amount", "99.9 MM"},
    {"IncomeBoost/currentIncome", "99.9 MM/秒"},
    {"IncomeBoost/nextIncome", "99.9 MM/秒"},
    {"MonetizationEvent/incomeNow", "99.9 MM"},
    {"MonetizationEvent/incomeThen", "99.9 MM"},
    {"Quest/progressText", "999/999"},
    {"Quest/questText", "Gain 28 manager levels"},
    {"QuestInfo/progressText", "99.9 MM/99.9 MM"},
    {"ShopTimeRewindItem/countSoftReward", "99.9 MM"},
    {"UpBuildingLevelMonetizationEvent/incomeNow", "99.9 MM"},
    {"UpBuildingLevelMonetizationEvent/incomeThen", "99.9 MM"},
};

class ViewsTest : public testing::Test {
protected:
    Label& LabelAt(std::string_view path) {
        Scene& scene = engine.stage.OpenScene("Check", Stage::Load::Alone);
        Object& view = engine.views.Instantiate(path.substr(0, path.find('/')), scene.ui);
        Object& owner = *view.FindObject(path.substr(path.find('/') + 1));
        for (Object* object = &owner; object != &scene.ui; object = object->Parent()) {
            object->SetActive(true);
        }
        engine.loop.Step(0);
        return owner.Require<Label>();
    }

    std::vector<std::string> TextsFor(const Shown& place) {
        std::vector<std::string> found;
        for (const std::string& language : engine.texts.Languages()) {
            engine.texts.Choose(language);
            const std::string value = engine.texts.Translate(place.value);
            std::vector<std::string> row;
            for (CsvReader reader(sheet); reader.Next(row);) {
                if (row[0].starts_with(place.terms) && row[0].ends_with(place.end)) {
                    found.push_back(engine.texts.Translate(row[0], {value, "30", "30"}));
                }
            }
        }
        return found;
    }

    const TempFolder temp;
    app::Engine engine{nullptr, temp.folder};
    const std::string sheet = ReadText(engine.assetFolder, "texts/texts.csv");
};

// Builds every view file in every language, with the clips that move it; texts have to fit into their labels.
TEST_F(ViewsTest, AllViewFilesAreGood) {
    LogCapture log;
    Scene& scene = engine.stage.OpenScene("Check", Stage::Load::Alone);
    std::vector<std::string> tooLong;
    for (const std::string& language : engine.texts.Languages()) {
        engine.texts.Choose(language);
        for (const std::string_view name : engine.views.Names()) {
            Object& view = engine.views.Instantiate(name, scene.ui);
            view.SetActive(true);
            engine.loop.Step(0);
            for (const Label* label : view.FindAllInChildren<Label>()) {
                if (!label->Fits() && view.place.size != Vec2{}) {
                    tooLong.push_back(std::string(name) + ", " + language + ": " + label->Text());
                }
            }
            Destroy(view);
        }
    }
    EXPECT_THAT(log.Take(), testing::IsEmpty());
    EXPECT_THAT(tooLong, testing::IsEmpty());
}

TEST_F(ViewsTest, AReferenceToAMissingObjectIsLoggedAndTheWindowOpens) {
    const TempFolder assets;
    assets.folder.Write("views/Settings.view", "box\n  + SettingsView rateBtn=self\n");
    Views views(assets.folder, *engine.stage.looks, engine.components, nullptr);
    LogCapture log;
    views.Instantiate("Settings", engine.stage.OpenScene("Check", Stage::Load::Alone).ui);
    engine.loop.Step(0);
    EXPECT_THAT(log.Take(),
                testing::AllOf(testing::Contains(testing::HasSubstr("the object \"self\" has no Button")),
                               testing::Contains(testing::HasSubstr("no object named \"languageText\"")),
                               testing::Each(testing::StartsWith("Error: Views: Settings.view:2"))));
}

TEST_F(ViewsTest, AButtonWithinAButtonIsLogged) {
    const TempFolder assets;
    assets.folder.Write("views/Buy.view", "button\n  label text=$4.99\n");
    assets.folder.Write("views/Offer.view", "button\n  box\n    Buy\n");
    Views views(assets.folder, *engine.stage.looks, engine.components, nullptr);
    LogCapture log;
    views.Instantiate("Offer", engine.stage.OpenScene("Check", Stage::Load::Alone).ui);
    EXPECT_THAT(log.Take(),
                testing::ElementsAre(testing::StartsWith("Error: Views: Offer.view:3: a button")));
}

TEST_F(ViewsTest, TextsOfTheDataFitWhereTheyAreShown) {
    std::vector<std::string> tooLong;
    for (const Shown& place : places) {
        Label& label = LabelAt(place.label);
        for (const std::string& text : TextsFor(place)) {
            label.SetText(text);
            if (!label.Fits()) {
                tooLong.push_back(std::string(place.label) + ": " + text);
            }
        }
    }
    EXPECT_THAT(tooLong, testing::IsEmpty());
}

TEST_F(ViewsTest, NumbersFitWhereTheyAreShown) {
    for (const auto& [place, text] : numbers) {
        Label& label = LabelAt(place);
        label.SetText(text);
        engine.loop.Layout();
        EXPECT_TRUE(label.Fits()) << place << ": " << text;
    }
}

TEST_F(ViewsTest, TheFontsHaveEachLetterOfTheTexts) {
    LogCapture log;
    engine.letters.Width(sheet, 1);
    EXPECT_THAT(log.Take(), testing::IsEmpty()) << "Run tools/fonts/subset.sh";
}

TEST_F(ViewsTest, AButtonThatIsAddedLaterMakesItsSound) {
    Button& button = engine.stage.OpenScene("Game", Stage::Load::Alone).world.AddChild("late").Add<Button>();
    button.sound = "moo";
    Until([this] { return engine.sounds.Audible(); });
    LogCapture log;
    button.Click();
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("sounds/moo.ogg")));
}

// A finger may come down before the next frame is drawn.
TEST_F(ViewsTest, TouchingTheSpotOfADestroyedWindowIsSafe) {
    Object& loader =
        engine.views.Instantiate("Loader", engine.stage.OpenScene("Game", Stage::Load::Alone).ui);
    AtFrameEnd([&] { Destroy(loader); });
    engine.loop.Step(.1f);
    engine.loop.touch.Down(0, {270, 480}, engine.loop.InSight());
    EXPECT_EQ(engine.loop.touch.Fingers().size(), 1u);
}

}  // namespace
