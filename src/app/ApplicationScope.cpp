#include "app/ApplicationScope.h"

#include "app/Classes.h"
#include "app/Engine.h"
#include "app/IPlatformSDK.h"
#include "app/Platform.h"
#include "app/ScopeTable.h"
#include "definitions/Types.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "engine/core/Scope.h"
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

// What the features have for the whole run. All other classes in their rooms' lists belong to a level.
constexpr std::string_view lasting[] = {
    "CampaignService",
    "ChannelDefinitions",
    "GameEventNews",
    "GameUpdateActionsController",
    "OfferNews",
    "ReconnectScreen",
    "SelectProfileScreen",
    "UIViewFactory",

    "AgreementsController",
    "AgreementsState",
    "AnalyticsController",
    "AnalyticsReporterMarlune",
    "AppAnalyticsReporter",
    "AttributionAnalyticsReporter",
    "CachedDependentChanceProvider",
    "InterstitialAdsController",
    "JsonGlobals",
    "MarluneAdsController",
    "MarluneInterstitialAdsController",
    "MediationAdsController",
    "MuteSoundOnAds",
    "PlatformSDKHolder",
    "SessionDataStorage",
    "ShopController",
    "TutorialProgressController",
    "WexaSegmentation",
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
        .Give(engine.kit)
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
        .Give<ILocalStorageService>(std::make_shared<FileStorageService>(
            engine.background, ReleaseStorageOptions(engine.playerFolder, SaveCipher(engine.assetFolder))));
}

}  // namespace

TypeList ApplicationClasses() { return ProgramClasses().Add(NamedIn(lasting, FeatureClasses())); }

void InstallApplication(Scope& scope, Engine& engine, const Platform& platform) {
    GiveEngine(scope, engine);
    GiveDevice(scope, platform);
    GiveData(scope, engine);
    engine.stage.linkTapped.Subscribe(
        scope.life, [&device = platform.device](std::string_view address) { device.Open(address); });
    scope.Get<shell::GameModulesService>().Bind(shell::ModuleScope::Static, scope);
    Install(scope, ClassesFor(platform));
}

}  // namespace app
