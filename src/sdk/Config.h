#pragma once

#include "engine/core/JsonNode.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Fields;

namespace sdk {

// The pauses between advertisements that players haven't asked for. The operator's configuration sets them;
// the defaults are in tools/import/Importer.cpp.
struct InterstitialParameters {
    void Visit(Fields& f);

    bool enabled = false;
    float delayTimerSec = 0;          // from one to the next
    int rankStart = 0;                // the first level that has any
    float delayRewardedTimerSec = 0;  // after a video that the player has asked for
};

// One table. Its content is JSON, or a string that holds JSON.
struct BlockConfig {
    void Visit(Fields& f);
    std::string Text() const;

    std::string name;
    JsonNode jsonConfig;
};

struct Block {
    void Visit(Fields& f);
    const BlockConfig* GetConfigByName(std::string_view name,
                                       bool logError) const;  // null when there is none

    std::string type;
    std::string calver;
    std::vector<BlockConfig> configs;
};

// The settings that can still be changed once the game is published. Names are looked up in the order of the
// document.
class Config {
public:
    // Nothing if the text isn't a configuration.
    static std::optional<Config> Read(std::string_view text);

    const Block* GetBlockByName(std::string_view name) const;
    std::vector<const Block*> GetBlocksByName(std::string_view name) const;
    const BlockConfig* GetBlockConfigByName(std::string_view name) const;  // in any block

    void Visit(Fields& f);

    std::string calver;  // its version; after "__", the player's A/B test group
    std::string bundleVersion;
    std::vector<Block> blocks;
    InterstitialParameters interstitialParameters;
};

}  // namespace sdk
