#pragma once

#include "engine/core/JsonNode.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Fields;

namespace sdk {

// The pauses between advertisements that players haven't asked for. The operator's configuration sets them;
// what holds without one stands in tools/import/Importer.cpp.
struct InterstitialParameters {
    void Visit(Fields& f);

    bool enabled = false;
    float delayTimerSec = 0;          // from one to the next
    int rankStart = 0;                // the first level that has any
    float delayRewardedTimerSec = 0;  // after a video that the player has asked for
};

// One table. Its content is JSON, or a text that holds JSON.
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

// What can be changed in a game that was published already. Every name is looked for in the order of the
// document.
class Config {
public:
    // Nothing for a text that is no configuration.
    static std::optional<Config> Read(std::string_view text);

    const Block* GetBlockByName(std::string_view name) const;
    std::vector<const Block*> GetBlocksByName(std::string_view name) const;
    const BlockConfig* GetBlockConfigByName(std::string_view name) const;  // of any block

    void Visit(Fields& f);

    std::string calver;  // its version; behind "__" that of the group of players who have it
    std::string bundleVersion;
    std::vector<Block> blocks;
    InterstitialParameters interstitialParameters;
};

}  // namespace sdk
