#include "workbench/GameCheats.h"

#include "analytics/AnalyticsTimerService.h"
#include "app/Engine.h"
#include "app/Game.h"
#include "app/LevelScopes.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "engine/core/Scope.h"
#include "foundation/TimeCheatPrevention.h"
#include "notices/RewardNoticeController.h"
#include "offers/HeliBonusController.h"
#include "outside/LocalAds.h"
#include "outside/LocalStore.h"
#include "persistence/ProfileController.h"
#include "persistence/UserLoginService.h"
#include "quests/GlobalQuestController.h"
#include "sdk/IDFAController.h"
#include "services/WexaSegmentation.h"
#include "shell/Console.h"
#include "shell/GameGlobalConfig.h"
#include "shell/IAssetProvider.h"
#include "towns/CampaignService.h"
#include "towns/ChangeLevelController.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace workbench {

namespace {

// Completes the quests on the panel, or also all that follow them.
Promise<> CompleteAndCollect(Lifetime&, quests::GlobalQuestController& quests,
                             notices::RewardNoticeController& notices, Clock& clock, bool all) {
    constexpr double pause = .15;
    do {
        for (quests::Quest* quest : quests.CurrentQuests()) {
            quests.Complete(*quest);
            quests.CollectCompletedReward(*quest);
            co_await clock.Real(pause);
        }
        if (all) {
            notices.ClearQueue();
        }
    } while (all && !quests.CurrentQuests().empty());
}

}  // namespace

GameCheats::GameCheats(shell::Console& console, app::Engine& engine, app::Game& game)
    : _engine(engine), _game(game) {
    console.RegisterAction("Delete save", [this] { DeleteSave(); });
    console.RegisterAction("Go to next level", [this] { GoToNextLevel(); });
    console.RegisterAction("Skip tutorial", [this] { SkipTutorial(); });
    console.RegisterAction("Clear remote login",
                           [this] { _game.Services().Get<persistence::UserLoginService>().LogOut(); });
    console.RegisterAction("Complete quests", [this] { CompleteQuests(false); });
    console.RegisterAction("Complete all quests", [this] { CompleteQuests(true); });
    console.RegisterAction("Helicopter", [this] { SendHelicopter(); });
    console.RegisterAction("Next event", [this] { EndPauseOfEvents(); });
    console.RegisterAction("Thematic event: begin or end", [this] { MoveThematicEvent(); });
    console.RegisterAction("Dispose AssetProvider", [this] { DisposeAssetProvider(); });
    console.RegisterAction("Force IDFA settings request",
                           [] { sdk::IDFAController::isForceSettingsRequest = true; });
    AddVariables(console);
    AddStore(console);
    AddEntities(console);
    AddVideos(console);
    _engine.loop.keyReleased.Subscribe(_life, [this](char key) { PressKey(key); });
}

// For developers' experiments. No action reads them.
void GameCheats::AddVariables(shell::Console& console) {
    console.RegisterVariable({"Money", "1e+300"});
    console.RegisterVariable({"Day", "1"});
    console.RegisterVariable({"#ID", "1"});
    console.RegisterVariable({"#ID Thematic Event", "1001"});
}

// Shortcuts for playing towns again and again.
void GameCheats::PressKey(char key) {
    const bool isEditor = _game.Services().Get<shell::GameGlobalConfig>().isEditor;
    if (key == ' ' && !isEditor) {  // in the editor this key belongs to the advertisements
        GoToNextLevel();
    }
    world::GameWorld* const level = _game.Services().Get<world::EcsWorlds>().Game();
    if (level && (key == 'l' || key == 'j')) {
        world::Increase<world::SoftCurrency>(*level, BigInt(key == 'l' ? 1e16 : 1e17));
    }
}

void GameCheats::AddStore(shell::Console& console) {
    using outside::LocalStore;
    const auto add = [&](std::string_view name, LocalStore::Answer answer) {
        console.RegisterAction("Store: " + std::string(name),
                               [this, answer] { _game.Services().Get<LocalStore>().answer = answer; });
    };
    add("sells", {});
    add("sells late", {.seconds = 15});
    add("never answers", {.seconds = LocalStore::never});
    for (const EnumName& reason : economy::purchaseFailureNames) {
        add(reason.name, {.failure = static_cast<economy::PurchaseFailureReason>(reason.value)});
    }
    console.RegisterAction("Store: restore purchases",
                           [this] { _game.Services().Get<LocalStore>().RestorePurchases(); });
    console.RegisterAction("Store: buy a subscription", [this] { BuySubscription(); });
}

// A product that is in no table of the game.
void GameCheats::BuySubscription() {
    constexpr const char* product = "subscriptiontest";
    constexpr double gems = 10;
    if (Scope* level = _game.Services().Get<app::LevelScopes>().Game()) {
        level->Get<economy::IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<definitions::InappPrice>(product)},
             .reward = std::make_shared<definitions::HardCurrencyReward>(gems),
             .analyticsParamName = product});
    }
}

void GameCheats::AddVideos(shell::Console& console) {
    using outside::LocalAds;
    const auto add = [&](std::string_view name, bool available, LocalAds::Answer answer) {
        console.RegisterAction(name, [this, available, answer] {
            auto& ads = _game.Services().Get<LocalAds>();
            ads.answer = answer;
            ads.SetAvailable(available);
        });
    };
    add("Videos: play", true, LocalAds::Answer::Plays);
    add("Videos: can't be shown", true, LocalAds::Answer::CannotPlay);
    add("Videos: never answer", true, LocalAds::Answer::Never);
    add("Videos: none", false, LocalAds::Answer::Plays);
    console.RegisterAction("Show interstitial", [this] { ShowInterstitial(); });
    console.RegisterAction("Reload mediation",
                           [this] { _game.Services().Get<services::WexaSegmentation>().RequestNewId(); });
    console.RegisterPage({"Mediation", [this] { return _game.Services().Get<LocalAds>().ToText(); }});
}

// The first time, this may just load the advertisement.
void GameCheats::ShowInterstitial() {
    constexpr auto format = economy::EventAdFormat::Interstitial;
    auto& ads = _game.Services().Get<services::IMediation>();
    const std::string& unit =
        _game.Services().Get<shell::GameGlobalConfig>().sdk.adMediation.interstitialAdUnit;
    if (ads.IsReady(format, unit)) {
        ads.Show(format, unit, "");
    } else {
        ads.Load(format, unit);
    }
}

// Find "Milk_Manager" to see that entity with all its components.
void GameCheats::AddEntities(shell::Console& console) {
    console.RegisterPage({"Entities", [this] {
                              const World* level = _game.Services().Get<world::EcsWorlds>().Game();
                              return level ? level->ToText() : std::string();
                          }});
}

void GameCheats::GoToNextLevel() {
    Scope& services = _game.Services();
    if (!services.Get<economy::LevelsService>().LevelLoadCompleted()) {
        return;  // a level that is being loaded can't be left
    }
    if (const definitions::LevelModel* next = services.Get<towns::CampaignService>().GetNextLevel()) {
        services.Get<app::LevelScopes>().Game()->Get<towns::ChangeLevelController>().StartNewLevel(next->id);
    }
}

void GameCheats::SkipTutorial() {
    if (Scope* level = _game.Services().Get<app::LevelScopes>().Game()) {
        level->Get<tutorial::ITutorial>().Skip();
    }
}

void GameCheats::EndPauseOfEvents() {
    if (World* level = _game.Services().Get<world::EcsWorlds>().Game()) {
        for (const Entity channel :
             level->Select(All<world::EventChannelId, world::Timer>().None<world::ActiveEvent>())) {
            channel.Remove<world::Timer>();
        }
    }
}

// An announced event begins now, and a running one ends.
void GameCheats::MoveThematicEvent() {
    using State = world::ThematicEventStateType;
    world::GameWorld* const level = _game.Services().Get<world::EcsWorlds>().Game();
    const auto* current = level ? level->Try<world::CurrentThematicEvent>() : nullptr;
    if (!current || (current->state != State::Available && current->state != State::Started)) {
        return;
    }
    world::CurrentThematicEvent event = *current;
    const DateTime now = _game.Services().Get<foundation::TimeCheatPrevention>().GetDateTimeUTC();
    if (event.state == State::Available) {
        event.state = State::Started;
        event.startDate = now;
    } else {
        event.duration = now - event.startDate;
    }
    level->Replace<world::CurrentThematicEvent>(std::move(event));
}

void GameCheats::CompleteQuests(bool all) {
    if (Scope* level = _game.Services().Get<app::LevelScopes>().Game()) {
        auto& quests = level->Get<quests::GlobalQuestController>();
        CompleteAndCollect(quests.life, quests, level->Get<notices::RewardNoticeController>(), _engine.clock,
                           all);
    }
}

void GameCheats::SendHelicopter() {
    constexpr float seconds = 8;  // of its flight
    if (Scope* level = _game.Services().Get<app::LevelScopes>().Game()) {
        level->Get<offers::HeliBonusController>().Fly(seconds);
    }
}

// Assets that are still in use stay; all others are loaded again when they are needed.
void GameCheats::DisposeAssetProvider() {
    auto& assets = _game.Services().Get<shell::IAssetProvider>();
    assets.Unload(shell::AssetCategory::Persistent);
    assets.Unload(shell::AssetCategory::Level);
}

// The program ends when the server has forgotten the player, too.
void GameCheats::DeleteSave() {
    _game.Services().Get<persistence::ProfileController>().DeleteAsync().Then(_life, [this] {
        _engine.preferences.Clear();
        _game.Services().Get<analytics::AnalyticsTimerService>().CheatReset();
        _engine.loop.Quit();
    });
}

}  // namespace workbench
