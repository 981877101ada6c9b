#include "sdk/Config.h"

#include "engine/core/FindIn.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Document.h"

namespace sdk {

namespace {

struct InterstitialParametersBlock {
    void Visit(Fields& f) { f("InterstitialParameters", parameters); }

    InterstitialParameters parameters;
};

template<class T>
bool ReadRemote(std::string_view name, std::string_view text, T& object) {
    JsonMistakes mistakes;
    const bool isRead = ReadJson(name, text, {}, object, mistakes);
    LogMistakes(mistakes);
    return isRead;
}

}  // namespace

void InterstitialParameters::Visit(Fields& f) {
    f("Enabled", enabled)("DelayTimerSec", delayTimerSec);
    f("RankStart", rankStart)("DelayRewardedTimerSec", delayRewardedTimerSec);
}

void BlockConfig::Visit(Fields& f) { f("name", name)("json_config", jsonConfig); }

std::string BlockConfig::Text() const {
    return jsonConfig.kind == JsonNode::Kind::Text ? jsonConfig.text : WriteJson(jsonConfig);
}

void Block::Visit(Fields& f) { f("type", type)("block_calver", calver)("block_configs", configs); }

const BlockConfig* Block::GetConfigByName(std::string_view name, bool logError) const {
    const auto* found = FindIn(configs, name, &BlockConfig::name);
    if (!found && logError) {
        LogError("No block with name " + std::string(name) + " in " + type);
    }
    return found;
}

void Config::Visit(Fields& f) { f("calver", calver)("bundle_version", bundleVersion)("blocks", blocks); }

std::optional<Config> Config::Read(std::string_view text) {
    Config config;
    const std::size_t begin = text.find_first_not_of(" \t\r\n");
    if (begin == text.npos || text[begin] != '{' || !ReadRemote("The remote configuration", text, config)) {
        return {};
    }
    if (const BlockConfig* found = config.GetBlockConfigByName("InterstitialParameters")) {
        InterstitialParametersBlock block;
        ReadRemote("InterstitialParameters", found->Text(), block);
        config.interstitialParameters = block.parameters;
    }
    return config;
}

const Block* Config::GetBlockByName(std::string_view name) const {
    const auto* found = FindIn(blocks, name, &Block::type);
    if (!found) {
        LogError("Config no block with name " + std::string(name));
    }
    return found;
}

std::vector<const Block*> Config::GetBlocksByName(std::string_view name) const {
    std::vector<const Block*> found;
    for (const Block& block : blocks) {
        if (block.type == name) {
            found.push_back(&block);
        }
    }
    return found;
}

const BlockConfig* Config::GetBlockConfigByName(std::string_view name) const {
    for (const Block& block : blocks) {
        if (const BlockConfig* found = block.GetConfigByName(name, false)) {
            return found;
        }
    }
    LogError("No block config with name: " + std::string(name));
    return nullptr;
}

}  // namespace sdk
