#pragma once

#include "sdk/EventData.h"

#include <string_view>
#include <vector>

namespace sdk {

class AppKnowledge;

// All that the platform server is told of. What each kind carries stands in a table of the source file.
enum class EventKind {
    Start,
    LocalStart,
    Config,
    ConfigInfo,
    Install,
    Attribution,
    HeartBeat,
    Level,
    CurrencyGet,
    CurrencySpend,
    Launch,
    AdOffer,
    AdStart,
    AdFinish,
    Purchase,
    Quest,
    Offer,
    Custom,
    ConfigCalver,
    GameLoadFinish,
    Focus,
    UniquePu,
    TutorialStep,
    TutorialFinish,
    RewardedVideo,
    ResourcesGet,
    ResourcesSpend,
};

// What stands behind a key, and where it comes from.
struct KeyOfEvent {
    std::string_view key;
    JsonNode::Kind kind;
    EventValue (*source)(const AppKnowledge&) = nullptr;  // without one, whoever tracks the event gives it
};

std::string_view EventNameOf(EventKind kind);                  // empty for what is a request and no event
const std::vector<const KeyOfEvent*>& KeysOf(EventKind kind);  // in their order

}  // namespace sdk
