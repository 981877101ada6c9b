#include "shell/GameGlobalConfig.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/device/Document.h"
#include "engine/device/Folder.h"
#include "engine/device/Uri.h"
#include "shell/ReskinTypeInfo.h"

#include <cstdlib>

namespace shell {

namespace {

constexpr EnumName buildNames[] = {{"General", 0}, {"China", 1}};

NetworkEndpoints LocalEndpoints(const std::string& server) {
    return {.platformUris = {server + "platform/", server + "proxy/"},
            .configUris = {server + "config/"},
            .mediationUris = {server + "mediation/"}};
}

bool IsRefused(const std::string& address) {
    const bool safe = IsSafe(address);
    if (!safe) {
        LogError("A server's address has to begin with https: \"" + WithoutLogin(address) + "\"");
    }
    return !safe;
}

void DropUnsafe(GameGlobalConfig& config) {
    NetworkEndpoints& endpoints = config.endpoints;
    for (auto* list : {&endpoints.platformUris, &endpoints.configUris, &endpoints.mediationUris,
                       &endpoints.validationUris}) {
        std::erase_if(*list, IsRefused);
    }
    if (std::string& timeServer = config.uris.timeServer; !timeServer.empty() && IsRefused(timeServer)) {
        timeServer.clear();
    }
}

}  // namespace

std::span<const EnumName> NamesOf(BuildType) { return buildNames; }

void SDKSettings::AdMediationSettings::Visit(Fields& f) {
    f("SdkKey", sdkKey)("RewardedAdUnitId", rewardedAdUnitId)("AppId", appId);
    f("DefaultAdUnit", defaultAdUnit)("InterstitialAdUnit", interstitialAdUnit);
}

void SDKSettings::AppAnalyticsSettings::Visit(Fields& f) { f("AppId", appId)("SecretKey", secretKey); }

void SDKSettings::AttributionSettings::Visit(Fields& f) { f("AppKey", appKey)("IosAppId", iosAppId); }

void SDKSettings::Visit(Fields& f) {
    f("AdMediation", adMediation)("AppAnalytics", appAnalytics)("Attribution", attribution);
}

void UriConfig::Visit(Fields& f) {
    f("AuthServerUriProd", authServerUriProd)("RateUsUrlAndroid", rateUsUrlAndroid);
    f("PrivacyUrl", privacyUrl)("LicenseUrl", licenseUrl)("SupportEMail", supportEMail);
    f("URLTimespan", timeServer);
}

void PlatformSDKSettings::Visit(Fields& f) {
    f("ApplicationSecretProd", applicationSecretProd)("ApplicationSecretStage", applicationSecretStage);
    f("ApplicationSecretPrestage", applicationSecretPrestage)("EventQueueSize", eventQueueSize);
}

void NetworkEndpoints::Visit(Fields& f) {
    f("PlatformUris", platformUris)("ConfigUris", configUris);
    f("MediationUris", mediationUris)("ValidationUris", validationUris);
}

bool GameGlobalConfig::HasShelter() const {
    return ReskinTypeInfo::Get(applicationId) == ReskinTypeInfoList::Zombie;
}

void GameGlobalConfig::Visit(Fields& f) {
    f("BuildType", buildType)("ApplicationId", applicationId)("SDKSettings", sdk)("UriConfig", uris);
    f("PlatformSDKSettings", platform)("NetworkEndpoints", endpoints);
    f("IsEditor", isEditor);
}

GameGlobalConfig GameGlobalConfig::Load(const Folder& settings) {
    constexpr std::string_view name = "settings.json";
    GameGlobalConfig config;
    if (settings.Has(name)) {
        ReadDocument(settings, name, config);
    }
    if (const char* server = std::getenv("BARNROAD_SERVER")) {
        config.uris.authServerUriProd = server;
        config.uris.timeServer = config.uris.authServerUriProd + "time";
        config.endpoints = LocalEndpoints(server);
    }
    DropUnsafe(config);
    return config;
}

}  // namespace shell
