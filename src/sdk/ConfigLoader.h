#pragma once

#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "sdk/EventEnums.h"
#include "sdk/WebHelper.h"

#include <string>
#include <string_view>

namespace sdk {

class AppKnowledge;
class EventFactory;

enum class AttributionLoadType { Device, Attribution };

// A hash of the configuration that ignores whitespace.
std::string ConvertConfigToMD5(std::string_view config);

// Fetches the game's configuration, without looking into it. If no server answers, the last one that was
// fetched counts, or else the one built into the game. The game doesn't wait for a silent server.
class ConfigLoader {
public:
    struct FallBacks {
        bool useDefault = false;
        bool useLastSaved = false;
        std::string defaultConfig;
    };

    ConfigLoader(const EventFactory& factory, AppKnowledge& knowledge, int reconnectTries);

    void Setup(FallBacks fallBacks) { _fallBacks = std::move(fallBacks); }  // before the first round
    Promise<> RequestConfig();  // one round: done when it has succeeded or failed

    // Call ExpectAnswer before each request on the way to the configuration, and GiveUp if no server answers.
    // After two seconds of silence the configuration at hand counts.
    void ExpectAnswer();
    void GiveUp();
    bool GaveUp() const { return _gaveUp; }

    Promise<> Decided() const { return _decided.Get(); }  // done when it is clear which configuration counts

    const std::string& Config() const { return _config; }
    const std::string& DefaultConfig() const { return _fallBacks.defaultConfig; }
    bool ConfigLoaded() const { return _configLoaded; }
    bool ConfigLoadingFinished() const { return _configLoadingFinished; }
    AttributionLoadType LoadType() const { return _attributionLoadType; }

    Signal<std::string, ConfigLoadType> onConfigLoaded;
    Signal<> onConfigFailedToLoad;

private:
    Promise<bool> Download();
    Promise<bool> Attempt(std::string address);
    Promise<> WaitInVain(Lifetime& silence);
    void FallBack();
    void Use(std::string config, ConfigLoadType type);
    Promise<> RequestConfigInfo();
    Promise<std::string> Layer();

    const EventFactory& _factory;
    AppKnowledge& _knowledge;
    const int _reconnectTries;
    const std::string _lastSavedConfig;
    FallBacks _fallBacks;
    std::string _config;
    bool _configLoaded = false;
    bool _gaveUp = false;
    bool _configLoadingFinished = false;
    AttributionLoadType _attributionLoadType = AttributionLoadType::Attribution;
    Deferred<> _decided;
    Phase _silence;

public:
    Lifetime life;
};

}  // namespace sdk
