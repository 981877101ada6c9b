#include "sdk/ConfigLoader.h"

#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/device/Background.h"
#include "engine/device/Folder.h"
#include "engine/device/Hash.h"
#include "sdk/AppKnowledge.h"
#include "sdk/EventFactory.h"
#include "sdk/Logger.h"
#include "shell/GameGlobalConfig.h"

namespace sdk {

namespace {

const std::string configFile = "config_save.txt";
constexpr double longestSilence = 2;  // seconds that the start of the game waits for a silent server

struct ConfigInfoResponse {
    void Visit(Fields& f) { f("layer", layer); }

    std::string layer;
};

}  // namespace

std::string ConvertConfigToMD5(std::string_view config) {
    std::string ascii;
    for (const char letter : config) {
        const auto byte = static_cast<unsigned char>(letter);
        if (byte < 0x80 && std::string_view(" \t\r\n").find(letter) == std::string_view::npos) {
            ascii += letter;
        } else if (byte >= 0xC0) {  // the first byte of a letter outside ASCII
            ascii += '?';
        }
    }
    return config.empty() ? "" : ToUpper(Md5(ascii));
}

ConfigLoader::ConfigLoader(const EventFactory& factory, AppKnowledge& knowledge, int reconnectTries)
    : _factory(factory),
      _knowledge(knowledge),
      _reconnectTries(reconnectTries),
      _lastSavedConfig(knowledge.host.folder.Read(configFile).value_or("")) {
    if (!knowledge.host.config.endpoints.configUris.empty()) {
        RequestConfigInfo();
    }
}

void ConfigLoader::ExpectAnswer() { WaitInVain(_silence.Begin(life)); }

Promise<> ConfigLoader::WaitInVain(Lifetime&) {
    co_await _knowledge.host.clock.Real(longestSilence);
    GiveUp();
}

void ConfigLoader::GiveUp() {
    if (!_configLoaded) {
        _gaveUp = true;
        FallBack();
    }
}

Promise<> ConfigLoader::RequestConfig() {
    ExpectAnswer();
    _knowledge.loadTimes.TrackConfigRequest();
    if (!co_await Download() && !_configLoaded) {
        FallBack();
    }
    _configLoadingFinished = true;
    Logger::LogVerbose("Config request finished, result: " + Logger::Private(_config));
}

Promise<bool> ConfigLoader::Download() {
    for (const std::string& address : _knowledge.host.config.endpoints.configUris) {
        for (int tries = 0; tries <= _reconnectTries; ++tries) {
            if (co_await Attempt(address)) {
                co_return true;
            }
        }
    }
    co_return false;
}

// The server doesn't resend the configuration that was kept from last time.
Promise<bool> ConfigLoader::Attempt(std::string address) {
    const WebHelper helper(address, _knowledge.ApplicationSecret());
    const std::string cacheTag = _lastSavedConfig.empty() ? "" : Md5(_lastSavedConfig);
    const WebAnswer answer =
        co_await Send(life, _knowledge.host,
                      helper.CreateGetRequest("node/" + _knowledge.nodeId + "/config",
                                              _factory.GetConfigEvent().ToGetQuery(), cacheTag));
    const bool reuse = answer.body.find("reuse_current_config") != std::string::npos;
    if (!answer.Good() || (reuse && _lastSavedConfig.empty())) {
        co_return false;
    }
    const std::string& config = reuse ? _lastSavedConfig : answer.body;
    _knowledge.host.background.Run(
        [folder = _knowledge.host.folder, config] { folder.Write(configFile, config); });
    Use(config, reuse ? ConfigLoadType::Reuse : ConfigLoadType::Downloaded);
    co_return true;
}

void ConfigLoader::FallBack() {
    if (_fallBacks.useLastSaved && !_lastSavedConfig.empty()) {
        Use(_lastSavedConfig, ConfigLoadType::Saved);
    } else if (_fallBacks.useDefault) {
        Use(_fallBacks.defaultConfig, ConfigLoadType::Default);
    } else {
        _knowledge.configLoadType = ConfigLoadType::None;
        Logger::LogWarning("Config failed to load");
        onConfigFailedToLoad.Raise();
        _decided.Complete();
    }
}

// A later configuration waits for the next run: the game plays by the first, and reports name that one.
void ConfigLoader::Use(std::string config, ConfigLoadType type) {
    if (_configLoaded) {
        return;
    }
    _config = std::move(config);
    _configLoaded = true;
    _knowledge.configLoadType = type;
    _knowledge.isDefaultConfig = type == ConfigLoadType::Default;
    Logger::LogVerbose("Config loaded: " + std::string(NameOf(type)));
    _knowledge.loadTimes.TrackConfigReceived();
    onConfigLoaded.Raise(_config, type);
    _decided.Complete();
}

// Only a player whom the server knows belongs to a layer.
Promise<> ConfigLoader::RequestConfigInfo() {
    while (_knowledge.PlayerId().empty()) {
        co_await _knowledge.host.clock.Real(.1);
    }
    _knowledge.loadTimes.TrackConfigInfoRequest();
    const std::string layer = co_await Layer();
    _knowledge.loadTimes.TrackConfigInfoReceived();
    if (!layer.empty()) {
        Logger::LogVerbose("Config Info Request response: " + layer);
        _attributionLoadType =
            layer == "device" ? AttributionLoadType::Device : AttributionLoadType::Attribution;
    }
}

Promise<std::string> ConfigLoader::Layer() {
    const Host& host = _knowledge.host;
    const std::string address = co_await SelectAddress(life, host, host.config.endpoints.configUris);
    if (address.empty()) {
        co_return "";
    }
    const std::string& node = _knowledge.nodeId;
    const WebAnswer answer =
        co_await Send(life, host,
                      WebHelper(address, _knowledge.ApplicationSecret())
                          .CreateGetRequest(node.empty() ? "/config_info" : "/node/" + node + "/config_info",
                                            _factory.Make(EventKind::ConfigInfo).ToGetQuery()));
    ConfigInfoResponse response;
    JsonMistakes mistakes;
    if (answer.Good() && !ReadJson("", answer.body, {}, response, mistakes)) {
        Logger::LogError("The answer to a config info request can't be read: " + mistakes.front());
    }
    co_return response.layer;
}

}  // namespace sdk
