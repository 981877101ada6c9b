#include "shell/GameGlobalConfig.h"

#include "engine/core/Fields.h"
#include "engine/device/Document.h"
#include "engine/device/Folder.h"

#include <cstdlib>

namespace shell {

namespace {

constexpr EnumName buildNames[] = {{"General", 0}, {"China", 1}};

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

void GameGlobalConfig::Visit(Fields& f) {
    f("BuildType", buildType)("ApplicationId", applicationId)("SDKSettings", sdk)("UriConfig", uris);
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
    }
    return config;
}

}  // namespace shell
