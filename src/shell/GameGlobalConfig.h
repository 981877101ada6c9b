#pragma once

#include <span>
#include <string>
#include <vector>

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

    std::string authServerUriProd;  // the game server: players sign in there, and it keeps their saves
    std::string rateUsUrlAndroid;   // the link to the game's page in the store, to rate or update it
    std::string privacyUrl;         // the link to the privacy policy
    std::string licenseUrl;         // and to the terms of use
    std::string supportEMail;       // the e-mail address for support
    std::string timeServer;         // it answers with the number of seconds since 1970
};

// How the platform's servers know the game, and how many events they are sent at once.
struct PlatformSDKSettings {
    void Visit(Fields& f);

    std::string applicationSecretProd;
    std::string applicationSecretStage;
    std::string applicationSecretPrestage;
    int eventQueueSize = 100;
};

// The addresses of the platform's servers, the best ones first. Only secure ones are kept. Without any, the
// game has no platform.
struct NetworkEndpoints {
    void Visit(Fields& f);

    std::vector<std::string> platformUris;  // the second one also helps out when the first one fails
    std::vector<std::string> configUris;
    std::vector<std::string> mediationUris;
    std::vector<std::string> validationUris;
};

// The settings of one build of the game. The repository has no keys and no addresses: they come from
// `settings.json` in the player's folder "barnroad". Without that file the game runs with the values below.
// The server that `./play` starts on this machine takes precedence over the one in the file.
struct GameGlobalConfig {
    static GameGlobalConfig Load(const Folder& settings);

    bool IsGeneralBuild() const { return buildType == BuildType::General; }
    bool HasShelter() const;  // a game of its own, in the look with the zombies
    void Visit(Fields& f);

    BuildType buildType = BuildType::General;
    std::string applicationId = "games.barnroad.idlefarm";  // "games.barnroad.idlezombie" has the other look
    SDKSettings sdk;
    UriConfig uris;
    PlatformSDKSettings platform;
    NetworkEndpoints endpoints;
    bool isEditor = false;  // a development build asks how each advertisement ends instead of showing it

    std::string eventJournal;  // a file for all that is reported, if the command line names one
};

}  // namespace shell
