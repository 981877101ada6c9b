#include "sdk/EventData.h"

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>

namespace sdk {

namespace {

JsonNode NodeOf(auto number) {
    if (std::isfinite(number)) {
        return {.kind = JsonNode::Kind::Number, .text = ToText(number)};
    }
    LogError("A number that isn't finite is reported as null");
    return {};
}

}  // namespace

EventValue::EventValue(DateTime time) : EventValue(time.ToText(DateTime::Fraction::Full)) {}

EventValue::EventValue(float number) : node(NodeOf(number)) {}
EventValue::EventValue(double number) : node(NodeOf(number)) {}

EventValue::EventValue(const BigInt& number)
    : node{.kind = JsonNode::Kind::Number, .text = number.ToText()} {}

void EventData::Add(std::string_view key, EventValue value) {
    Expect(!Has(key), "An event has each key once.");
    _record.members.push_back(std::move(value.node));
    _record.members.back().name = key;
}

void EventData::Set(std::string_view key, EventValue value) {
    const auto place = std::ranges::find(_record.members, key, &JsonNode::name);
    if (place == _record.members.end()) {
        Add(key, std::move(value));
    } else {
        *place = std::move(value.node);
        place->name = key;
    }
}

std::string EventData::Text(std::string_view key) const {
    const JsonNode* found = _record.Find(key);
    return found && found->kind == JsonNode::Kind::Text ? found->text : "";
}

void EventData::SetIfEmpty(std::string_view key, const std::string& value) {
    if (Text(key).empty() && !value.empty()) {
        Set(key, value);
    }
}

void EventData::Stamp(const std::string& sessionId, const std::string& playerId, DateTime now) {
    const JsonNode* attempt = _record.Find("attempt_number");
    Set("attempt_number", attempt ? ToNumber<int>(attempt->text).value_or(0) + std::int64_t(1) : 0);
    SetIfEmpty("session_id", sessionId);
    SetIfEmpty("player_id", playerId);
    Set("sent_at", now);
}

UriQuery EventData::ToGetQuery() const {
    UriQuery query;
    for (const JsonNode& member : _record.members) {
        query.emplace_back(member.name, member.text);
    }
    return query;
}

std::string ToJson(const EventList& events) {
    std::string json = "[";
    for (const EventRef& event : events) {
        json += (json.size() > 1 ? "," : "") + event->ToJson();
    }
    return json + "]";
}

}  // namespace sdk
