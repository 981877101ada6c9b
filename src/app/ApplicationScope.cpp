#include "app/ApplicationScope.h"

#include "app/Classes.h"
#include "app/Engine.h"
#include "app/Platform.h"
#include "app/ScopeTable.h"
#include "definitions/Types.h"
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
#include "sdk/Host.h"
#include "sdk/PlatformSDKHolder.h"
#include "services/IMediation.h"
#include "shell/AssetProvider.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "shell/GameModulesService.h"

#include <algorithm>

namespace app {

namespace {

// The features' classes that live for the whole run. All others in their rooms' lists belong to a level.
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
    "AnalyticsController",
    "AnalyticsTimerService",
    "EditorAdsController",
    "EditorAdsView",
    "EditorInterstitialAdsController",
    "InterstitialAdsController",
    "MarluneAdsController",
    "MarluneInterstitialAdsController",
    "MediationAdsController",
    "MuteSoundOnAds",
    "RateUsService",
    "ShopController",
    "SystemQuestions",
    "TutorialProgressController",
    "WexaSegmentation",

    // These are told what players do, in this order.
    "AnalyticsReporterAttribution",
    "AnalyticsReporterAppAnalytics",
    "AnalyticsReporterMarlune",
    "PlatformSDKHolder",
};

constexpr std::string_view generalOnly[] = {
    "AnalyticsReporterAttribution", "AnalyticsReporterAppAnalytics", "MediationAdsController",
    "InterstitialAdsController",    "GeneralGameInitializer",
};
constexpr std::string_view partnerOnly[] = {
    "AnalyticsReporterMarlune",
    "MarluneAdsController",
    "MarluneInterstitialAdsController",
    "MarluneGameInitializer",
};

// Developers can have a dialog in place of advertisements; it serves both builds.
constexpr std::string_view editorOnly[] = {
    "EditorAdsController",
    "EditorAdsView",
    "EditorInterstitialAdsController",
};
constexpr std::string_view neverInEditor[] = {
    "InterstitialAdsController",
    "MarluneAdsController",
    "MarluneInterstitialAdsController",
    "MediationAdsController",
};

TypeList ClassesFor(const Platform& platform) {
    using Names = std::span<const std::string_view>;
    const Names others = platform.config.IsGeneralBuild() ? Names(partnerOnly) : Names(generalOnly);
    const bool isEditor = platform.config.isEditor && platform.application.development;
    const Names otherAds = isEditor ? Names(neverInEditor) : Names(editorOnly);
    const auto isReplaced = [&](std::string_view name) {
        return std::ranges::count(others, name) > 0 || std::ranges::count(otherAds, name) > 0 ||
               (platform.store && name == "LocalStore") || (platform.ads && name == "LocalAds") ||
               (platform.sdk && name == "PlatformSDKHolder");
    };
    const TypeList all = ApplicationClasses();
    TypeList classes;
    for (const Type* type : all.All()) {
        if (!isReplaced(type->ShortName())) {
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

void GivePhone(Scope& scope, Engine& engine, const Platform& platform) {
    const auto phone = std::make_shared<sdk::PhoneFacts>();
    scope.Give(phone)
        .Give(std::make_shared<sdk::Host>(
            sdk::Host{platform.application, platform.config, platform.device, platform.clock, *phone,
                      engine.playerFolder, engine.preferences, engine.background, engine.clock, platform.web,
                      engine.loop.paused, engine.loop.focused, engine.loop.closing}))
        .Give(std::make_shared<sdk::BuiltInConfig>(
            sdk::BuiltInConfig{platform.documents.Read("default_config.json").value_or("")}));
}

// The objects that are made from the game's files.
void GiveData(Scope& scope, Engine& engine) {
    using namespace persistence;
    scope
        .Give<shell::IAssetProvider>(
            std::make_shared<shell::AssetProvider>(engine.assets, engine.assetFolder, engine.kit))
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
    GivePhone(scope, engine, platform);
    GiveData(scope, engine);
    engine.stage.linkTapped.Subscribe(
        scope.life, [&device = platform.device](std::string_view address) { device.Open(address); });
    scope.Get<shell::GameModulesService>().Bind(shell::ModuleScope::Static, scope);
    Install(scope, ClassesFor(platform));
}

}  // namespace app
