#include "sdk/Sender.h"

#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "sdk/AppKnowledge.h"
#include "sdk/FileSender.h"
#include "sdk/Logger.h"
#include "sdk/WebHelper.h"
#include "shell/GameGlobalConfig.h"

#include <algorithm>

namespace sdk {

namespace {

constexpr double delayOnError = 5;  // seconds until statistics that the server has refused are sent again

struct ErrorDetails {
    void Visit(Fields& f) { f("event_uuids", eventUuids); }

    std::vector<std::string> eventUuids;
};

bool IsReady(const EventData& event) {
    return !event.Text("player_id").empty() && !event.Text("session_id").empty();
}

}  // namespace

Sender::Sender(const AppKnowledge& knowledge, WebHelper& webHelper)
    : _knowledge(knowledge), _webHelper(webHelper), _confirmation(knowledge, webHelper.Uri()) {}

Promise<SendResult> Sender::SendAsync(EventList events) {
    for (;;) {
        Stamp(events, _knowledge);
        _confirmation.TakeUnconfirmed(events);
        Batch batch = Prepare(events);
        if (batch.toSend.empty()) {
            co_return {SendResult::Outcome::NotReady};
        }
        const WebAnswer answer = co_await Send(
            life, _knowledge.host,
            _webHelper.CreatePostRequest(_knowledge.nodeId + "/batch/events", ToJson(batch.toSend),
                                         {{"session_id", _knowledge.sessionId}}));
        if (answer.Good()) {
            Logger::LogVerbose("Sender Response: " + Logger::Private(answer.body));
            co_return Succeeded(std::move(batch));
        }
        if (answer.status != 401) {
            co_return Failed(answer.body);
        }
        co_await _knowledge.host.clock.Real(delayOnError);
    }
}

// How many statistics events are sent at once: half as many after a failure.
std::size_t Sender::BatchLimit() const {
    const int size = _knowledge.host.config.platform.eventQueueSize / (_limitBatchSize ? 2 : 1);
    return static_cast<std::size_t>(std::max(size, 1));
}

Sender::Batch Sender::Prepare(const EventList& events) {
    Batch batch;
    for (const EventRef& event : events) {
        if (batch.toSend.size() < BatchLimit() && IsReady(*event)) {
            batch.toSend.push_back(event);
            _confirmation.AddEventToConfirm(event);
        } else {
            batch.remaining.push_back(event);
        }
    }
    _confirmation.SaveEventsToConfirmToFile();
    return batch;
}

SendResult Sender::Succeeded(Batch batch) {
    _confirmation.ProcessEventConfirmation();
    _webHelper.useProxy = false;
    _limitBatchSize = false;
    return {SendResult::Outcome::Delivered, std::move(batch.remaining)};
}

SendResult Sender::Failed(std::string_view body) {
    _webHelper.useProxy = true;
    _limitBatchSize = true;
    ErrorDetails details;
    if (const std::size_t begin = body.find('{'); begin != body.npos) {
        JsonMistakes mistakes;
        ReadJson("", body.substr(begin), {}, details, mistakes);
    }
    SendResult result{SendResult::Outcome::Failed};
    result.invalid.insert(details.eventUuids.begin(), details.eventUuids.end());
    _confirmation.Forget(result.invalid);
    return result;
}

}  // namespace sdk
