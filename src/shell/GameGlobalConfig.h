#pragma once

#include <span>
#include <string>

class Fields;
class Folder;
struct EnumName;

namespace shell {

enum class BuildType {
    General,
    China,  // made for a partner: no accounts, no purchases, advertisements of its own
};
std::span<const EnumName> NamesOf(BuildType type);

// How the game is known to the services behind its advertisements and statistics.
struct SDKSettings {
    struct AdMediationSettings {
        void Visit(Fields& f);

        std::string sdkKey;
        std::string rewardedAdUnitId;
        std::string appId;
        std::string defaultAdUnit;
        std::string interstitialAdUnit;
    };
    struct AppAnalyticsSettings {
        void Visit(Fields& f);

        std::string appId;
        std::string secretKey;
    };
    struct AttributionSettings {
        void Visit(Fields& f);

        std::string appKey;
        std::string iosAppId;
    };
    void Visit(Fields& f);

    AdMediationSettings adMediation;
    AppAnalyticsSettings appAnalytics;
    AttributionSettings attribution;
};

// Where the game server and the pages about the game are.
struct UriConfig {
    void Visit(Fields& f);

    std::string authServerUriProd;
    std::string rateUsUrlAndroid;
    std::string privacyUrl;
    std::string licenseUrl;
    std::string supportEMail;
    std::string timeServer;  // whose answer is the number of seconds since 1970
};

// What one build of the game has of its own. The repository knows no keys and no addresses: they come from
// `settings.json` in the player's folder "barnroad". Without that file the game runs as it is here. The
// server that `./play` starts on this machine counts before the one in the file.
struct GameGlobalConfig {
    static GameGlobalConfig Load(const Folder& settings);

    bool IsGeneralBuild() const { return buildType == BuildType::General; }
    void Visit(Fields& f);

    BuildType buildType = BuildType::General;
    std::string applicationId = "games.barnroad.idlefarm";  // "games.barnroad.idlezombie" has the other look
    SDKSettings sdk;
    UriConfig uris;
};

}  // namespace shell
