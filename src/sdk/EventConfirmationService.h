#pragma once

#include "engine/core/Promise.h"
#include "sdk/EventData.h"
#include "sdk/WebHelper.h"

#include <set>
#include <string>

namespace sdk {

class AppKnowledge;

// Installs and purchases must not get lost. They are kept, on disk too, until the server says that it has
// them. Those that it doesn't have are sent again.
class EventConfirmationService {
public:
    EventConfirmationService(const AppKnowledge& knowledge, const std::string& uri);

    void AddEventToConfirm(const EventRef& event);  // ignores other kinds
    void SaveEventsToConfirmToFile();
    void TakeUnconfirmed(EventList& events);          // adds those to be sent again
    void Forget(const std::set<std::string>& uuids);  // the server will never take them
    Promise<> ProcessEventConfirmation();             // a minute from now

private:
    Promise<bool> Ask(std::string sessionId, EventList events);

    const AppKnowledge& _knowledge;
    WebHelper _webHelper;
    EventList _eventsToConfirm;
    EventList _unconfirmedEventsToSend;
    std::string _saved;  // what the file holds

public:
    Lifetime life;
};

}  // namespace sdk
