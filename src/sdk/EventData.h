#pragma once

#include "engine/core/EnumName.h"
#include "engine/core/Expect.h"
#include "engine/core/JsonNode.h"
#include "engine/device/Uri.h"

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class BigInt;
struct DateTime;

namespace sdk {

// One value of an event, in the form in which it is sent.
class EventValue {
public:
    EventValue() = default;  // sent as null
    EventValue(std::string text) : node{.kind = JsonNode::Kind::Text, .text = std::move(text)} {}
    EventValue(std::string_view text) : EventValue(std::string(text)) {}
    EventValue(const char* text) : EventValue(std::string(text)) {}
    EventValue(DateTime time);
    EventValue(float number);
    EventValue(double number);
    EventValue(const BigInt& number);
    EventValue(std::same_as<bool> auto value)
        : node{.kind = JsonNode::Kind::Bool, .text = value ? "true" : "false"} {}
    EventValue(std::signed_integral auto number)
        : node{.kind = JsonNode::Kind::Number, .text = std::to_string(number)} {}
    EventValue(NamedEnum auto value) : EventValue(NameOf(value)) {
        Expect(!node.text.empty(), "Only a known member of an enumeration is sent.");
    }

    // The event then has no such key.
    static EventValue LeftOut() {
        EventValue value;
        value.leftOut = true;
        return value;
    }

    JsonNode node;
    bool leftOut = false;
};

using TrackedData = std::vector<std::pair<std::string, EventValue>>;

// A report to the platform server about one thing that happened. Its keys keep their order.
class EventData {
public:
    EventData() : _record{.kind = JsonNode::Kind::Record} {}
    explicit EventData(JsonNode record) : _record(std::move(record)) {}  // as it was stored

    void Add(std::string_view key, EventValue value);  // a key that isn't there yet
    void Set(std::string_view key, EventValue value);  // in its old place
    bool Has(std::string_view key) const { return _record.Find(key); }
    std::string Text(std::string_view key) const;  // empty unless the value is text
    std::string Id() const { return Text("event_uuid"); }

    // Call before each attempt to send it. Fills in the ids that weren't known when it was tracked.
    void Stamp(const std::string& sessionId, const std::string& playerId, DateTime now);

    const JsonNode& Record() const { return _record; }
    std::string ToJson() const { return WriteJson(_record); }
    UriQuery ToGetQuery() const;

private:
    void SetIfEmpty(std::string_view key, const std::string& value);

    JsonNode _record;
};

// Shared by the queue, the sender and the confirmation service.
using EventRef = std::shared_ptr<EventData>;
using EventList = std::vector<EventRef>;

std::string ToJson(const EventList& events);

}  // namespace sdk
