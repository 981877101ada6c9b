#include "sdk/EventFactory.h"

#include "engine/core/Expect.h"
#include "engine/device/Application.h"
#include "engine/device/Hash.h"
#include "sdk/AppKnowledge.h"
#include "sdk/Logger.h"

#include <cmath>

namespace sdk {

namespace {

EventValue OnlyIfReached(const LoadTimeTracker::Milestone& milestone) {
    return milestone.Reached() ? EventValue(milestone.at) : EventValue::LeftOut();
}

// The store wraps its order in several layers of text.
EventValue OrderIn(const JsonNode& receipt) {
    const JsonNode* payload = receipt.Find("Payload");
    if (!payload) {
        return EventValue::LeftOut();
    }
    const JsonNode order = ParseJson(payload->text);
    const JsonNode* json = order.Find("json");
    const JsonNode inner = json ? ParseJson(json->text) : order;
    const JsonNode* id = order.Find("this") ? nullptr : inner.Find(json ? "orderId" : "orderID");
    return id && id->kind == JsonNode::Kind::Text ? EventValue(id->text) : EventValue();
}

EventValue StoreOrderId(const std::string& store, const std::string& receipt) {
    if (store != "GooglePlay" || receipt.empty()) {
        return EventValue::LeftOut();
    }
    try {
        return OrderIn(ParseJson(receipt));
    } catch (const BrokenJson& broken) {
        Logger::LogError("Can't parse " + broken.what);
        return {};
    }
}

}  // namespace

EventData EventFactory::Make(EventKind kind, std::initializer_list<EventValue> given) const {
    EventData event;
    if (!EventNameOf(kind).empty()) {
        event.Add("event_name", EventNameOf(kind));
        event.Add("event_uuid", NewUuid());
    }
    const EventValue* next = given.begin();
    for (const KeyOfEvent* key : KeysOf(kind)) {
        Expect(key->source || next != given.end(), "An event is given all its values.");
        EventValue value = key->source ? key->source(_knowledge) : *next++;
        Expect(value.node.kind == key->kind || value.node.kind == JsonNode::Kind::Null,
               "A value of an event is of its key's kind.");
        if (!value.leftOut) {
            event.Add(key->key, std::move(value));
        }
    }
    Expect(next == given.end(), "An event is given no more values than it has keys.");
    return event;
}

EventData EventFactory::GetLevelEvent(const std::string& levelName, int levelNumber, bool levelEnd) const {
    _knowledge.SetLevel(levelNumber, levelName);
    EventData event = Make(EventKind::Level, {levelName, levelEnd});
    if (levelEnd) {
        _knowledge.SetLevelNumber(levelNumber + 1);
    }
    return event;
}

EventData EventFactory::GetSessionStartEvent(EventValue hardCurrency, EventValue softCurrency,
                                             int levelNumber) const {
    _knowledge.SetLevelNumber(levelNumber);
    return Make(EventKind::Launch, {std::move(hardCurrency), std::move(softCurrency)});
}

EventData EventFactory::GetConfigEvent() const {
    const auto known = [&info = _knowledge.attribution](const char* key) {
        return !info ? EventValue::LeftOut() : info->contains(key) ? EventValue(info->at(key)) : "";
    };
    return Make(EventKind::Config, {known("af_ad"), known("af_ad_id"), known("campaign")});
}

EventData EventFactory::GetConfigCalverEvent(const std::string& md5) const {
    const std::string& version = _knowledge.host.application.version;
    return Make(EventKind::ConfigCalver,
                {_knowledge.isDefaultConfig ? "default_" + version : _knowledge.configCalver, md5});
}

EventData EventFactory::GetGameLoadFinishEvent() const {
    const LoadTimeTracker& times = _knowledge.loadTimes;
    const float infoDuration = times.ConfigInfoReceived().duration;
    return Make(EventKind::GameLoadFinish,
                {times.Root().at, OnlyIfReached(times.ConfigInfoRequested()),
                 times.ConfigInfoRequested().duration, OnlyIfReached(times.ConfigInfoReceived()),
                 infoDuration > 0 ? EventValue(infoDuration) : EventValue::LeftOut(),
                 OnlyIfReached(times.ConfigRequested()), times.ConfigRequested().duration,
                 OnlyIfReached(times.ConfigReceived()), times.ConfigReceived().duration,
                 times.GameStarted().at, times.GameStarted().duration});
}

EventData EventFactory::GetCustomEvent(const std::string& eventName, const std::string& subtype,
                                       TrackedData trackedData) const {
    EventData event = Make(EventKind::Custom, {eventName, subtype});
    for (auto& [key, value] : trackedData) {
        event.Add(key, std::move(value));
    }
    return event;
}

EventData EventFactory::GetFocusEvent(FocusReason reason, DateTime startFocus, DateTime endFocus) const {
    return Make(EventKind::Focus,
                {reason, startFocus, endFocus, std::abs((endFocus - startFocus).TotalSeconds())});
}

EventData EventFactory::GetPurchaseEvent(const Purchase& purchase) const {
    return Make(
        EventKind::Purchase,
        {purchase.currencyIso, purchase.revenue, purchase.sku, purchase.productId, purchase.transactionId,
         purchase.skuGroup.empty() ? EventValue::LeftOut() : EventValue(purchase.skuGroup),
         StoreOrderId(_knowledge.store, purchase.receipt), purchase.placementName, purchase.placementType});
}

}  // namespace sdk
