#pragma once

#include "sdk/EventData.h"

#include <string_view>
#include <vector>

namespace sdk {

class AppKnowledge;

// The kinds of reports to the platform server. A table in the source file lists the keys of each.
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

// What kind of value a key has, and where it comes from.
struct KeyOfEvent {
    std::string_view key;
    JsonNode::Kind kind;
    EventValue (*source)(const AppKnowledge&) = nullptr;  // if null, the caller gives the value
};

std::string_view EventNameOf(EventKind kind);                  // empty for requests, which aren't events
const std::vector<const KeyOfEvent*>& KeysOf(EventKind kind);  // in their order

}  // namespace sdk
