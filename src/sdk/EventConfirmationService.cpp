#include "sdk/EventConfirmationService.h"

#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "engine/device/Background.h"
#include "engine/device/Folder.h"
#include "sdk/AppKnowledge.h"
#include "sdk/EventLocalStorage.h"
#include "sdk/Logger.h"

#include <algorithm>
#include <map>
#include <utility>

namespace sdk {

namespace {

const std::string confirmationFile = "confirmation.json";
// Seconds until the server is asked whether purchases have arrived.
constexpr double secondsToConfirmation = 60;

struct ConfirmationList {
    void Visit(Fields& f) { f("event_uuids", eventUuids); }

    std::vector<std::string> eventUuids;
};

struct ConfirmationResponse {
    void Visit(Fields& f) { f("confirmed_event_uuids", confirmedEventUuids); }

    std::vector<std::string> confirmedEventUuids;
};

bool Contains(const EventList& events, const EventRef& event) {
    return std::ranges::any_of(events, [&](const EventRef& one) { return one->Id() == event->Id(); });
}

}  // namespace

EventConfirmationService::EventConfirmationService(const AppKnowledge& knowledge, const std::string& uri)
    : _knowledge(knowledge),
      _webHelper(uri, knowledge.ApplicationSecret(), AppKnowledge::connectTimeoutSeconds),
      _eventsToConfirm(ReadEvents(knowledge.host.folder, confirmationFile)),
      _saved(ToJson(_eventsToConfirm)) {}

void EventConfirmationService::AddEventToConfirm(const EventRef& event) {
    const std::string name = event->Text("event_name");
    if ((name == "install" || name == "purchase") && !Contains(_eventsToConfirm, event)) {
        _eventsToConfirm.push_back(event);
    }
}

void EventConfirmationService::SaveEventsToConfirmToFile() {
    std::string json = ToJson(_eventsToConfirm);
    if (json != _saved) {
        _saved = json;
        _knowledge.host.background.Run([folder = _knowledge.host.folder, json = std::move(json)] {
            folder.Write(confirmationFile, json);
        });
    }
}

void EventConfirmationService::TakeUnconfirmed(EventList& events) {
    for (EventRef& event : std::exchange(_unconfirmedEventsToSend, {})) {
        if (!Contains(events, event)) {
            events.push_back(std::move(event));
        }
    }
}

void EventConfirmationService::Forget(const std::set<std::string>& uuids) {
    const auto meant = [&](const EventRef& event) { return uuids.contains(event->Id()); };
    std::erase_if(_eventsToConfirm, meant);
    std::erase_if(_unconfirmedEventsToSend, meant);
}

Promise<> EventConfirmationService::ProcessEventConfirmation() {
    co_await _knowledge.host.clock.Real(secondsToConfirmation);
    std::map<std::string, EventList> eventsBySessionId;
    for (const EventRef& event : _eventsToConfirm) {
        eventsBySessionId[event->Text("session_id")].push_back(event);
    }
    for (auto& [sessionId, events] : eventsBySessionId) {
        if (!co_await Ask(sessionId, std::move(events))) {
            break;  // the next batch leads to another attempt
        }
    }
}

Promise<bool> EventConfirmationService::Ask(std::string sessionId, EventList events) {
    ConfirmationList list;
    for (const EventRef& event : events) {
        list.eventUuids.push_back(event->Id());
    }
    const WebAnswer answer =
        co_await Send(life, _knowledge.host,
                      _webHelper.CreatePostRequest(_knowledge.nodeId + "/batch/confirmation",
                                                   WriteJson({}, list), {{"session_id", sessionId}}));
    Logger::LogVerbose("Confirmation Response: " + Logger::Private(answer.body));
    ConfirmationResponse response;
    JsonMistakes mistakes;
    if (!answer.Good() || !ReadJson("", answer.body, {}, response, mistakes) || !mistakes.empty()) {
        co_return false;
    }
    Forget({response.confirmedEventUuids.begin(), response.confirmedEventUuids.end()});
    for (const EventRef& event : _eventsToConfirm) {
        if (!Contains(_unconfirmedEventsToSend, event)) {
            _unconfirmedEventsToSend.push_back(event);
        }
    }
    co_return true;
}

}  // namespace sdk
