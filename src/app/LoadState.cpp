#include "app/LoadState.h"

#include "analytics/AnalyticsController.h"
#include "analytics/AnalyticsTimerService.h"
#include "app/LoadSceneForMiniGameState.h"
#include "app/LoadSceneState.h"
#include "app/Platform.h"
#include "economy/IAdsController.h"
#include "engine/core/Clock.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/stage/Loop.h"
#include "gameevents/ChannelDefinitions.h"
#include "persistence/GameDataStorage.h"
#include "persistence/ProfileController.h"
#include "persistence/SerializationService.h"
#include "sdk/Config.h"
#include "sdk/IPlatformSDK.h"
#include "services/WexaSegmentation.h"
#include "settings/AgreementsController.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "shell/GameModulesService.h"
#include "shell/LoaderController.h"
#include "shell/StartSteps.h"
#include "towns/CampaignService.h"

#include <limits>

namespace app {

namespace {

using persistence::Operation;
using persistence::SerializationTag;

// Tables that can be replaced after the game was built: their name on the server, and their address here.
struct RemoteTable {
    std::string_view block;
    std::string_view address;
};
constexpr RemoteTable remoteTables[] = {{"Booster", "Boosters"}, {"DailyBonuses", "DailyBonuses"}};

// A half-loaded game must not take the place of the saved one.
void ProtectProfile(persistence::SerializationService& saves) {
    saves.EnableTag(SerializationTag::DisableByGameLoading, Operation::Write, false);
    saves.EnableTag(SerializationTag::DisableByGameplay, Operation::Write, false);
    saves.EnableTag(SerializationTag::GameDataStorage, Operation::All, true);
}

Promise<> ShowLoader(shell::LoaderController& loader, const Application& application) {
    loader.SetVersion(application.version);
    loader.SetProgressValue(0);
    return loader.ShowLoader();
}

Promise<> InitializeModules(shell::GameModulesService& modules) {
    return modules.Initialize(shell::ModuleScope::Static);
}

void InitializeAds(economy::IAdsController& ads) { ads.InitializeBeforeLoading(); }

void LoadModels(shell::LoaderController& loader, shell::DefinitionsHolder& definitions,
                const Platform& platform) {
    loader.SetProgressValue(.1f);
    definitions.Load(platform.documents);
}

// The game starts even if the platform doesn't answer.
Promise<> StartSdk(Lifetime&, Maybe<sdk::IPlatformSDK> sdk, Clock& clock) {
    constexpr double longest = 10;  // seconds that the start waits for the platform
    if (sdk) {
        co_await Any(sdk->Initialize(), clock.Real(longest));
    }
}

void LoadRemoteTables(Maybe<sdk::IPlatformSDK> sdk, shell::DefinitionsHolder& definitions,
                      gameevents::ChannelDefinitions& channels) {
    const sdk::Config* config = sdk ? sdk->GetConfig() : nullptr;
    for (const RemoteTable& table : remoteTables) {
        if (const auto* found = config ? config->GetBlockConfigByName(table.block) : nullptr) {
            definitions.Replace(table.address, found->Text());
        }
    }
    const sdk::Block* advertising = config ? config->GetBlockByName("advertising") : nullptr;
    if (const auto* found = advertising ? advertising->GetConfigByName("Monetization", true) : nullptr) {
        channels.TakeRemote(found->Text());
    }
}

// Players with an old version are forced to update it: all they can do is open the game's page in the store.
// Where the build knows no such page, they play on.
Promise<> CheckVersion(Lifetime&, Maybe<sdk::IPlatformSDK> sdk, const shell::GameGlobalConfig& config,
                       shell::LoaderController& loader, IDevice& device, Clock& clock) {
    const std::string& store = config.uris.rateUsUrlAndroid;
    if (sdk && config.IsGeneralBuild() && co_await sdk->IsOutdated() && !store.empty()) {
        loader.ShowForceUpdateDialog([&store, &device] { device.Open(store); });
        co_await clock.Real(std::numeric_limits<double>::infinity());
    }
}

void StartAnalytics(analytics::AnalyticsController& analytics, analytics::AnalyticsTimerService& time,
                    settings::AgreementsController& agreements, persistence::SerializationService& saves,
                    Loop& loop) {
    using Text = const std::string&;
    loop.paused.Subscribe(analytics.life, [&time](bool paused) { time.ApplicationPaused(paused); });
    saves.saved.Subscribe(analytics.life, [&time] { time.Keep(); });
    agreements.agreementRequested.Subscribe(
        analytics.life, [&analytics](Text name, Text status, float seconds) {
            analytics.Tell<&sdk::IAnalyticsReporter::EventAgreementRequest>(name, status, seconds);
        });
    analytics.Initialize();
}
void StartSegmentation(services::WexaSegmentation& segmentation) { segmentation.Initialize(); }

Promise<> LoadProfile(persistence::ProfileController& profiles) { return profiles.LoadAsync(); }
void FindTown(towns::CampaignService& campaign) { campaign.Initialize(); }

void SaveNewUser(shell::LoaderController& loader, const persistence::ProfileController& profiles,
                 persistence::GameDataStorage& storage, persistence::SerializationService& saves,
                 const Platform& platform) {
    loader.SetProgressValue(.15f);
    if (profiles.IsNewUser()) {
        storage.miniGameRequirePresentation = platform.config.IsGeneralBuild();
        saves.Serialize(false);
    } else {
        saves.Deserialize();  // reads miniGameRequirePresentation for EnterScene, too
    }
}

// Where there is a shelter, a new player begins in it.
void EnterScene(Later<GlobalStateMachine> machine, const shell::GameGlobalConfig& config,
                const persistence::GameDataStorage& storage) {
    if (config.HasShelter() && storage.miniGameRequirePresentation) {
        machine->Enter<LoadSceneForMiniGameState>();
    } else {
        machine->Enter<LoadSceneState>();
    }
}

using shell::Step;
// The start of the game, behind the loading screen. The bar hardly moves yet: LoadSceneState fills it.
constexpr shell::StartStep steps[] = {
    Step<ProtectProfile>("ProfileProtection"),
    Step<ShowLoader>("Loader"),
    Step<InitializeModules>("Modules"),
    Step<InitializeAds>("Ads"),
    Step<LoadModels>("GameData"),
    Step<StartSdk>("PlatformSDK"),
    Step<LoadRemoteTables>("RemoteTables"),
    Step<CheckVersion>("ForceUpdate"),

    Step<LoadProfile>("Profile"),

    Step<FindTown>("Town"),
    Step<StartAnalytics>("Analytics"),
    Step<StartSegmentation>("WexaSegmentation"),
    Step<SaveNewUser>("FirstSave"),
    Step<EnterScene>("Scene"),
};

}  // namespace

void LoadState::OnEnter() { shell::RunSteps(Visit(), _scope, steps); }

}  // namespace app

template<>
Type Describe<app::LoadState>() {
    return Class<app::LoadState>("App.LoadState").Needs<Scope>();
}
