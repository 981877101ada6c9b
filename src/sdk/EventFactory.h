#pragma once

#include "engine/core/DateTime.h"
#include "sdk/EventData.h"
#include "sdk/EventEnums.h"
#include "sdk/EventTable.h"

#include <initializer_list>
#include <string>

namespace sdk {

class AppKnowledge;

// Makes the events. It fills in what the SDK itself knows, and takes the rest from the caller.
class EventFactory {
public:
    explicit EventFactory(AppKnowledge& knowledge) : _knowledge(knowledge) {}

    // Takes one value for each key that the SDK doesn't know, in the order of the table.
    EventData Make(EventKind kind, std::initializer_list<EventValue> given = {}) const;

    // Events that need more than that. The first two functions also remember the level.
    EventData GetLevelEvent(const std::string& levelName, int levelNumber, bool levelEnd) const;
    EventData GetSessionStartEvent(EventValue hardCurrency, EventValue softCurrency, int levelNumber) const;
    EventData GetConfigEvent() const;
    EventData GetConfigCalverEvent(const std::string& md5) const;
    EventData GetGameLoadFinishEvent() const;
    EventData GetCustomEvent(const std::string& eventName, const std::string& subtype,
                             TrackedData trackedData) const;
    EventData GetFocusEvent(FocusReason reason, DateTime startFocus, DateTime endFocus) const;

    struct Purchase {
        std::string currencyIso;
        double revenue = 0;
        std::string sku;
        std::string productId;
        std::string transactionId;
        std::string receipt;
        std::string placementName;
        EventPlacementType placementType = EventPlacementType::Main;
        std::string skuGroup;
    };
    EventData GetPurchaseEvent(const Purchase& purchase) const;

private:
    AppKnowledge& _knowledge;
};

}  // namespace sdk
