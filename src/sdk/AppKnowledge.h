#pragma once

#include "sdk/EventEnums.h"
#include "sdk/Host.h"
#include "sdk/LoadTimeTracker.h"

#include <map>
#include <string>
#include <string_view>

namespace sdk {

// What the SDK knows about the player, their session and this run.
class AppKnowledge {
public:
    static constexpr int reconnectTries = 2;  // to reach each server of the platform when the game starts
    static constexpr float connectTimeoutSeconds = 2;  // for the platform's server to answer

    explicit AppKnowledge(const Host& lent, const std::string& storeName = "");

    std::string AttributionId() const;  // known even if its service is silent today
    std::string PlayerId() const;       // empty until the server has given one
    const std::string& ApplicationSecret() const;
    int ApplicationRunCount() const { return _applicationRunCount; }  // the runs before this one
    int LevelNumber() const { return _levelNumber; }
    const std::string& LevelName() const { return _levelName; }
    bool NeedToTrackInstall() const;
    bool NeedToTrackUniquePurchase() const;
    bool IsExternalStorage() const;  // a memory card, which none of our devices has

    void SetAttributionId(std::string_view id);  // for the code that runs the attribution service
    void NotifyInstallTracked();
    void NotifyUniquePuTracked();
    void SetPlayerAndSessionIds(const std::string& player, const std::string& node,
                                const std::string& session);  // the first player id is kept
    void SetLevel(int number, const std::string& name);
    void SetLevelNumber(int number);

    const Host host;
    const std::string store;
    LoadTimeTracker loadTimes{host.deviceClock};
    std::string nodeId;
    std::string sessionId;
    std::string configCalver;  // the version of the configuration in use
    bool isDefaultConfig = false;
    ConfigLoadType configLoadType = ConfigLoadType::None;
    std::optional<std::map<std::string, std::string>>
        attribution;  // the advertisement that brought the player

private:
    void MoveLegacyPlayerId();
    void Keep(std::string_view key, const auto& value) const;

    int _applicationRunCount = 0;
    int _levelNumber = 0;
    std::string _levelName;
};

}  // namespace sdk
