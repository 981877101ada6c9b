#include "sdk/AppKnowledge.h"

#include "engine/device/Folder.h"
#include "engine/device/Preferences.h"
#include "sdk/Logger.h"
#include "shell/GameGlobalConfig.h"

namespace sdk {

namespace {

constexpr std::string_view applicationRunCountKey = "PlatformSDK_ApplicationRunCounter";
constexpr std::string_view playerIdKey = "PlatformSDK_PlayerId";
constexpr std::string_view trackInstallKey = "PlatformSDK_TrackInstall";
constexpr std::string_view uniquePurchaseKey = "PlatformSDK_UniquePu";
constexpr std::string_view attributionIdKey = "PlatformSDK_AppsflyerId";
constexpr std::string_view levelKey = "PlatformSDK_LastSavedLevel";
constexpr std::string_view levelNameKey = "PlatformSDK_LastSavedLevelName";

// Left by an older version.
constexpr std::string_view legacyPlayerIdKey = "VelmoraSDK_VelmoraId";
constexpr std::string_view legacyTrackInstallKey = "VelmoraSDK_TrackInstall";

}  // namespace

AppKnowledge::AppKnowledge(const Host& lent, const std::string& storeName)
    : host(lent), store(storeName.empty() ? "GooglePlay" : storeName) {
    MoveLegacyPlayerId();
    const Preferences& stored = host.preferences;
    _applicationRunCount = stored.Int(applicationRunCountKey);
    Keep(applicationRunCountKey, _applicationRunCount + 1);
    _levelNumber = stored.Int(levelKey);
    _levelName = stored.Text(levelNameKey);
}

void AppKnowledge::Keep(std::string_view key, const auto& value) const {
    host.preferences.Set(key, value);
    host.preferences.Save();
}

void AppKnowledge::MoveLegacyPlayerId() {
    if (host.preferences.Has(legacyPlayerIdKey)) {
        const std::string id = host.preferences.Text(legacyPlayerIdKey);
        host.preferences.Remove(legacyPlayerIdKey);
        Keep(playerIdKey, id);
    }
}

std::string AppKnowledge::AttributionId() const { return host.preferences.Text(attributionIdKey); }

std::string AppKnowledge::PlayerId() const { return host.preferences.Text(playerIdKey); }

const std::string& AppKnowledge::ApplicationSecret() const {
    return host.config.platform.applicationSecretProd;
}

bool AppKnowledge::NeedToTrackInstall() const {
    return host.preferences.Int(trackInstallKey) != 1 && host.preferences.Int(legacyTrackInstallKey) != 1;
}

bool AppKnowledge::NeedToTrackUniquePurchase() const { return host.preferences.Int(uniquePurchaseKey) != 1; }

bool AppKnowledge::IsExternalStorage() const {
    Logger::LogVerbose("dataPath: " + host.folder.Path());
    return false;
}

void AppKnowledge::SetAttributionId(std::string_view id) { Keep(attributionIdKey, id); }

void AppKnowledge::NotifyInstallTracked() { Keep(trackInstallKey, 1); }

void AppKnowledge::NotifyUniquePuTracked() { Keep(uniquePurchaseKey, 1); }

void AppKnowledge::SetPlayerAndSessionIds(const std::string& player, const std::string& node,
                                          const std::string& session) {
    if (PlayerId().empty()) {
        Keep(playerIdKey, player);
    }
    nodeId = node;
    sessionId = session;
}

void AppKnowledge::SetLevel(int number, const std::string& name) {
    _levelName = name;
    host.preferences.Set(levelNameKey, std::string_view(name));
    SetLevelNumber(number);
}

void AppKnowledge::SetLevelNumber(int number) {
    _levelNumber = number;
    Keep(levelKey, number);
}

}  // namespace sdk
