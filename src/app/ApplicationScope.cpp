#include "app/ApplicationScope.h"

#include "app/Classes.h"
#include "app/Engine.h"
#include "app/IPlatformSDK.h"
#include "app/Platform.h"
#include "app/ScopeTable.h"
#include "definitions/Types.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Notifications.h"
#include "engine/device/Web.h"
#include "persistence/Classes.h"
#include "persistence/FileStorageService.h"
#include "persistence/JsonStorageFormat.h"
#include "shell/AssetProvider.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "shell/GameModulesService.h"

#include <algorithm>

namespace app {

namespace {

using enum Scope::As;

constexpr Member members[] = {
    {"EcsWorlds"},
    {"UIWindowContainer"},
    {"UIViewFactory"},
    {"RtManager"},
    {"ObjectPool"},
    {"TimeCheatPrevention"},
    {"LocalNotificationsService"},

    // Where the player is, and what is kept of him.
    {"Locations"},
    {"Saving"},
    {"LevelsService"},
    {"CampaignService"},
    {"GameUpdateActionsController"},
    {"AgreementsController"},
    {"LoaderController"},
    {"TutorialProgressController"},
    {"AuthDispatcher"},
    {"AuthController"},
    {"GameDispatcher"},
    {"GameController"},
    {"ReconnectScreen"},
    {"SelectProfileScreen"},
    {"UserLoginService"},
    {"ProfileSaver"},
    {"ProfileController"},
    {"GameDataStorage"},
    {"GameDataStorageSerializer"},
    {"JsonGlobals"},
    {"RollHistorySerializer"},
    {"PlayerProfileService"},
    {"PlayerGlobalsService"},
    {"SystemDataSerializer"},
    {"SerializationService"},

    {"AttributionAnalyticsReporter"},
    {"AppAnalyticsReporter"},
    {"AnalyticsReporterMarlune"},
    {"AnalyticsController"},
    {"SessionDataStorage"},
    {"WexaSegmentation"},
    {"PlatformSDKHolder"},

    {"SoundController"},
    {"MusicController"},
    {"FarmSoundAccentController"},

    {"DependentRandom"},
    {"CachedDependentChanceProvider"},

    // The shop, and who pays what.
    {"ShopController"},
    {"LocalStore"},
    {"LocalAds"},
    {"FinanceNews"},
    {"FinanceScreens"},
    {"SoftCurrencyFinanceProcessor"},
    {"IdleTimeFinanceProcessor"},
    {"BigSoftCurrencyFinanceProcessor"},
    {"HardCurrencyFinanceProcessor"},
    {"PieCurrencyFinanceProcessor"},
    {"EventPieCurrencyFinanceProcessor"},
    {"ThematicEventScoreFinanceProcessor"},
    {"ManagersCardFinanceProcessor"},
    {"CollectionFinanceProcessor"},
    {"CollectionItemFinanceProcessor"},
    {"RewardedVideoFinanceProcessor"},
    {"BoosterFinanceProcessor"},
    {"InappFinanceProcessor"},
    {"FreeFinanceProcessor"},
    {"FreeRewardFinanceProcessor"},
    {"NoAdsFinanceProcessor"},
    {"OfflineTimeFinanceProcessor"},
    {"DoubleIncomeFinanceProcessor"},
    {"EmptyFinanceProcessor"},
    {"ResetBonusLevelFinanceProcessor"},
    {"FinanceProcessor"},
    {"PurchaseTrackerProcessor"},

    {"MediationAdsController"},
    {"InterstitialAdsController"},
    {"MarluneAdsController"},
    {"MarluneInterstitialAdsController", MadeNow},
    {"MuteSoundOnAds", MadeNow},

    {"LevelScopes"},
    {"LevelExit"},
    {"SdkWait"},
    {"StartFailure"},

    // What the whole program is doing.
    {"InitializeState"},
    {"AgreementsState"},
    {"LoadState"},
    {"LoadSceneState"},
    {"LoadSceneForMiniGameState"},
    {"PlayLevelState"},
    {"UnloadSceneState"},
    {"GlobalStateMachine"},
    {"GeneralGameInitializer"},
    {"MarluneGameInitializer"},
};

constexpr std::string_view generalOnly[] = {
    "AttributionAnalyticsReporter", "AppAnalyticsReporter",   "MediationAdsController",
    "InterstitialAdsController",    "GeneralGameInitializer",
};
constexpr std::string_view partnerOnly[] = {
    "AnalyticsReporterMarlune",
    "MarluneAdsController",
    "MarluneInterstitialAdsController",
    "MarluneGameInitializer",
};

TypeList ClassesFor(const Platform& platform) {
    const std::span<const std::string_view> others = platform.config.IsGeneralBuild()
                                                         ? std::span<const std::string_view>(partnerOnly)
                                                         : std::span<const std::string_view>(generalOnly);
    const auto isReplaced = [&platform](std::string_view name) {
        return (platform.store && name == "LocalStore") || (platform.ads && name == "LocalAds");
    };
    const TypeList all = ApplicationClasses();
    TypeList classes;
    for (const Type* type : all.All()) {
        if (std::ranges::count(others, type->ShortName()) == 0 && !isReplaced(type->ShortName())) {
            classes.Add(*type);
        }
    }
    return classes;
}

void GiveEngine(Scope& scope, Engine& engine) {
    scope.Give(engine.background)
        .Give(engine.clock)
        .Give(engine.preferences)
        .Give(engine.texts)
        .Give<IRandom>(engine.random)
        .Give(engine.sounds)
        .Give(engine.views)
        .Give(engine.assets)
        .Give(engine.stage)
        .Give(engine.loop)
        .Give(engine.loop.cameras)
        .Give(engine.loop.touch)
        .Give(engine);
}

void GiveDevice(Scope& scope, const Platform& platform) {
    scope.Give(platform.application)
        .Give(platform.config)
        .Give(platform.device)
        .Give(platform.clock)
        .Give(platform.notifications)
        .Give(platform.web)
        .Give(std::make_shared<Platform>(platform));
    if (platform.sdk) {
        scope.Give(*platform.sdk);
    }
    if (platform.store) {
        scope.Give(*platform.store);
    }
    if (platform.ads) {
        scope.Give(*platform.ads);
    }
}

// What is made of the game's files.
void GiveData(Scope& scope, Engine& engine) {
    using namespace persistence;
    scope
        .Give<shell::IAssetProvider>(
            std::make_shared<shell::AssetProvider>(engine.assets, engine.assetFolder))
        .Give(std::make_shared<shell::DefinitionsHolder>(shell::GameTables(), definitions::DataTypes()))
        .Give(std::make_shared<shell::GameModulesService>(Modules()))
        .Give(std::make_shared<JsonStorageFormat>(SavedTypes()))
        .Give(std::make_shared<FileStorageService>(
            engine.background, ReleaseStorageOptions(engine.playerFolder, SaveCipher(engine.assetFolder))));
}

}  // namespace

TypeList ApplicationClasses() { return NamedIn(members, Classes()); }

void InstallApplication(Scope& scope, Engine& engine, const Platform& platform) {
    GiveEngine(scope, engine);
    GiveDevice(scope, platform);
    GiveData(scope, engine);
    scope.Get<shell::GameModulesService>().Bind(shell::ModuleScope::Static, scope);
    Install(scope, members, ClassesFor(platform));
}

}  // namespace app
