#include "app/LevelWindows.h"

#include "app/Engine.h"
#include "engine/core/Scope.h"
#include "shell/UIWindowContainer.h"
#include "ui/CurrencyView.h"
#include "ui/UIRootView.h"

#include <algorithm>

namespace app {

namespace {

// The key tells windows of one class apart.
struct LevelWindow {
    std::string_view view;
    std::string_view windowClass;  // one that isn't written yet is passed over
    std::string_view key = "";
    Views::Parameters parameters = {};
};

const LevelWindow levelWindows[] = {
    {"Managers", "ManagersView"},
    {"MonetizationEvent", "MonetizationEventView", "FarmBuildingProductionIncrease"},
    {"MonetizationEvent",
     "MonetizationEventView",
     "Business",
     {{"income", "false"}, {"size", "492,486"}, {"pos", "0,45"}}},
    {"MonetizationEvent",
     "MonetizationEventView",
     "Barn",
     {{"title", "Window/MonetizationEvent/Barn"},
      {"scene", "scene-busy-barn"},
      {"building", ""},
      {"income", "false"},
      {"size", "492,486"},
      {"pos", "0,45"}}},
    {"MonetizationEvent",
     "MonetizationEventView",
     "Train",
     {{"title", "Window/MonetizationEvent/Train"},
      {"scene", "scene-busy-train"},
      {"building", ""},
      {"income", "false"},
      {"size", "492,486"},
      {"pos", "0,45"}}},
    {"UpBuildingLevelMonetizationEvent", "UpBuildingLevelMonetizationEventView",
     "IncreaseBuildingLevelToStep"},
    {"RewardMonetizationEvent",
     "RewardMonetizationEventView",
     "RewardModels.Rewards.EventPieCurrencyReward",
     {{"picture", "heap-pie-misty-2"}}},
    {"RewardMonetizationEvent",
     "RewardMonetizationEventView",
     "RewardModels.Rewards.PieCurrencyReward",
     {{"picture", "heap-pie-2"}}},
    {"RewardMonetizationEvent", "RewardMonetizationEventView", "RewardModels.Rewards.HardCurrencyReward"},
    {"RewardMonetizationEvent",
     "RewardMonetizationEventView",
     "RewardModels.Rewards.IdleTimeReward",
     {{"picture", "heap-coin-2"}}},
    {"ChestRewardMonetizationEvent", "ChestRewardMonetizationEventView"},
    {"ManagerRewardMonetizationEvent", "ManagerRewardMonetizationEventView"},
    {"Map", "MapView"},
    {"MapUI", "MapUIView"},
    {"BuildingManagers", "BuildingManagersView"},
    {"ManagerDetailed", "ManagerDetailedView"},
    {"NoticeDontEnoughCards", "NoticeDontEnoughCards"},
    {"NoticeDontEnoughHard", "NoticeDontEnoughHard"},
    {"NoticeDontEnoughPie", "NoticeDontEnoughPie"},
    {"NoticeReward", "NoticeRewardView"},
    {"UpgradeManagerNotice", "UpgradeManagerNoticeView"},
    {"WelcomeBack", "WelcomeBackOfferView"},
    {"WelcomeBack",
     "WelcomeBackView",
     "",
     {{"view", "WelcomeBackView"}, {"long", "true"}, {"marks", "mark0,mark1,mark2,mark3"}}},
    {"QuestInfo", "QuestInfoView"},
    {"Shop", "ShopView"},
    {"Pack", "ShopPackView"},
    {"PopupOffer", "PopupOfferView"},
    {"Chest", "ChestView"},
    {"ChestInfo", "ChestInfoView"},
    {"Settings", "SettingsView"},
    {"Languages", "LanguagesView"},
    {"IncomeBoost", "IncomeBoostView"},
    {"DailyBonus", "DailyBonusView"},
    {"CompleteCampaign", "CompleteCampaignView"},
    {"BonusLevelComplete", "BonusLevelCompleteView"},
    {"PurchaseRunning", "IAPStroberView"},
    {"Collections", "CollectionsView"},
    {"CollectionItemShop", "CollectionItemShopView"},
    {"BonusLevels", "BonusLevelsView"},
    {"DetailedBonusLevels", "DetailedBonusLevelsView"},
    {"ForceLogin", "ForceLoginView"},
    {"Login", "LoginView"},
    {"LoginConfirmation", "LoginConfirmationView"},
    {"EnterSimpleRatingEvent", "EnterSimpleRatingEventView"},
    {"RankSimpleRatingEvent", "RankSimpleRatingEventView"},
    {"ExitSimpleRatingEvent", "ExitSimpleRatingEventView"},
    {"EndSimpleRatingEvent", "EndSimpleRatingEventView"},
    {"FinalRewardSimpleRatingEvent", "FinalRewardSimpleRatingEventView"},
    {"EnterMiniGameWindow", "EnterMiniGameWindow"},
    {"BlackoutScreen", "BlackoutScreenView"},
};

// The same for the parts of the main screen, by the names of their objects.
constexpr std::pair<std::string_view, std::string_view> keysOfMainScreen[] = {
    {"offersRight", "Right"},
    {"offersLeft", "Left"},
};

constexpr std::string_view parts[] = {
    "UIRootView",        "LockScreenView", "TutorialView",          "TutorialArrowView",
    "TutorialWomanView", "GatherFxView",   "ThematicEventItemView", "CameraBoundsVariants",
    "EndOfLevelView",    "FogOfWarView",   "TrainViewController",   "TrainGameEventFX",
    "WagonGameEventFX",  "WelcomeBackFX",
};

// Some windows show the player's money once more.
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
        if (engine.components.Find(one.windowClass)) {
            Object& object = engine.views.Instantiate(one.view, root.WindowsRoot(), one.parameters);
            object.name = one.parameters.empty() ? one.view : one.windowClass;
            object.tag = shell::UIWindow::rootTag;  // the last one shown lies over the others
            auto& window = object.Require<shell::UIWindow>();
            window.Hide(true);
            windows.RegisterWindow(window, one.key);
            RegisterCounters(object, windows);
        }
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
