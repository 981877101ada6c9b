#include "app/LevelWindows.h"

#include "app/Engine.h"
#include "engine/core/Scope.h"
#include "shell/UIWindowContainer.h"
#include "ui/CurrencyView.h"
#include "ui/UIRootView.h"

#include <algorithm>

namespace app {

namespace {

struct LevelWindow {
    std::string_view view;
    std::string_view key = "";  // tells windows of one class apart
    Views::Parameters parameters = {};
};

// The windows of a town. They are hidden until somebody opens them.
const LevelWindow levelWindows[] = {
    {"Managers"},
    {"MonetizationEvent", "FarmBuildingProductionIncrease"},
    {"MonetizationEvent", "Business", {{"income", "false"}, {"size", "492,486"}, {"pos", "0,45"}}},
    {"MonetizationEvent",
     "Barn",
     {{"title", "Window/MonetizationEvent/Barn"},
      {"scene", "scene-busy-barn"},
      {"building", ""},
      {"income", "false"},
      {"size", "492,486"},
      {"pos", "0,45"}}},
    {"MonetizationEvent",
     "Train",
     {{"title", "Window/MonetizationEvent/Train"},
      {"scene", "scene-busy-train"},
      {"building", ""},
      {"income", "false"},
      {"size", "492,486"},
      {"pos", "0,45"}}},
    {"UpBuildingLevelMonetizationEvent", "IncreaseBuildingLevelToStep"},
    {"RewardMonetizationEvent",
     "RewardModels.Rewards.EventPieCurrencyReward",
     {{"picture", "heap-pie-misty-2"}}},
    {"RewardMonetizationEvent", "RewardModels.Rewards.PieCurrencyReward", {{"picture", "heap-pie-2"}}},
    {"RewardMonetizationEvent", "RewardModels.Rewards.HardCurrencyReward"},
    {"RewardMonetizationEvent", "RewardModels.Rewards.IdleTimeReward", {{"picture", "heap-coin-2"}}},
    {"ChestRewardMonetizationEvent"},
    {"ManagerRewardMonetizationEvent"},
    {"Map"},
    {"MapUI"},
    {"BuildingManagers"},
    {"ManagerDetailed"},
    {"NoticeDontEnoughCards"},
    {"NoticeDontEnoughHard"},
    {"NoticeDontEnoughPie"},
    {"NoticeReward"},
    {"UpgradeManagerNotice"},
    {"WelcomeBack"},
    {"WelcomeBack",
     "",
     {{"view", "WelcomeBackView"}, {"long", "true"}, {"marks", "mark0,mark1,mark2,mark3"}}},
    {"QuestInfo"},
    {"Shop"},
    {"Pack"},
    {"PopupOffer"},
    {"Chest"},
    {"ChestInfo"},
    {"Settings"},
    {"Languages"},
    {"IncomeBoost"},
    {"DailyBonus"},
    {"CompleteCampaign"},
    {"BonusLevelComplete"},
    {"PurchaseRunning"},
    {"Collections"},
    {"CollectionItemShop"},
    {"BonusLevels"},
    {"DetailedBonusLevels"},
    {"ForceLogin"},
    {"Login"},
    {"LoginConfirmation"},
    {"EnterSimpleRatingEvent"},
    {"RankSimpleRatingEvent"},
    {"ExitSimpleRatingEvent"},
    {"EndSimpleRatingEvent"},
    {"FinalRewardSimpleRatingEvent"},
    {"EnterMiniGameWindow"},
    {"BlackoutScreen"},
};

// The keys of parts of the main screen, by the names of their objects.
constexpr std::pair<std::string_view, std::string_view> keysOfMainScreen[] = {
    {"offersRight", "Right"},
    {"offersLeft", "Left"},
};

constexpr std::string_view parts[] = {
    "UIRootView",        "LockScreenView",        "TutorialView",         "TutorialArrowView",
    "TutorialWomanView", "ThematicEventItemView", "CameraBoundsVariants", "EndOfLevelView",
    "FogOfWarView",      "TrainViewController",   "WelcomeBackFX",        "HeliBonusView",
};

// Some windows have money counters of their own.
void RegisterCounters(const Object& window, shell::UIWindowContainer& windows) {
    for (ui::CurrencyView* counter : window.FindAllInChildren<ui::CurrencyView>(Object::Inactive::Include)) {
        windows.RegisterWindow(*counter);
    }
}

void RegisterMainScreen(const Object& screen, shell::UIWindowContainer& windows) {
    for (shell::UIWindow* window : screen.FindAllInChildren<shell::UIWindow>(Object::Inactive::Include)) {
        const auto key = std::ranges::find(keysOfMainScreen, window->Owner().name,
                                           &std::pair<std::string_view, std::string_view>::first);
        windows.RegisterWindow(*window, key == std::end(keysOfMainScreen) ? "" : key->second);
    }
}

}  // namespace

void AddCanvas(Scope& level, Engine& engine) {
    auto& windows = level.Get<shell::UIWindowContainer>();
    windows.ClearUnusedWindows();
    const Object& canvas = engine.views.Instantiate("UIRoot", level.Get<Scene>().ui);
    auto& root = canvas.Require<ui::UIRootView>();
    RegisterMainScreen(root.MainScreen(), windows);
    for (const LevelWindow& one : levelWindows) {
        Object& object = engine.views.Instantiate(one.view, root.WindowsRoot(), one.parameters);
        auto& window = object.Require<shell::UIWindow>();
        object.name = one.parameters.empty() ? one.view : engine.components.Find(typeid(window))->ShortName();
        object.tag = shell::UIWindow::rootTag;  // the last one shown lies over the others
        window.Hide(true);
        windows.RegisterWindow(window, one.key);
        RegisterCounters(object, windows);
    }
}

void GiveParts(Scope& level, Engine& engine) {
    const Scene& scene = level.Get<Scene>();
    for (const Object* root : {&scene.world, &scene.ui, &scene.overlay}) {
        for (Component* part : root->FindAllInChildren<Component>(Object::Inactive::Include)) {
            const Type* type = engine.components.Find(typeid(*part));
            if (type && std::ranges::find(parts, type->ShortName()) != std::end(parts)) {
                level.Give(*type, dynamic_cast<void*>(part), part->life);
            }
        }
    }
}

}  // namespace app
