#include "sdk/EventLocalStorage.h"

#include "engine/core/Text.h"
#include "engine/device/Background.h"
#include "engine/device/Folder.h"
#include "sdk/Logger.h"

#include <algorithm>
#include <atomic>
#include <utility>

namespace sdk {

namespace {

const std::string stashFile = "_eventStash";

EventList Parse(std::string_view text) {
    JsonNode list = ParseJson(text);
    const auto isRecord = [](const JsonNode& node) { return node.kind == JsonNode::Kind::Record; };
    if (list.kind != JsonNode::Kind::List || !std::ranges::all_of(list.members, isRecord)) {
        throw BrokenJson{list.line, "", "this is no list of events"};
    }
    EventList events;
    for (JsonNode& record : list.members) {
        events.push_back(std::make_shared<EventData>(std::move(record)));
    }
    return events;
}

}  // namespace

EventList ReadEvents(const Folder& folder, const std::string& name) {
    const std::string text = folder.Read(name).value_or("");
    if (Trim(text).empty()) {
        return {};
    }
    try {
        return Parse(text);
    } catch (const BrokenJson& broken) {
        Logger::LogError("Kept aside, because it can't be read: " + name + ":" + std::to_string(broken.line) +
                         ": " + broken.what);
        folder.Rename(name, name + ".unreadable");
        return {};
    }
}

// Only its first two data members are used outside the background thread.
struct EventLocalStorage::File {
    using Place = EventQueue::Change::Place;

    // The ids are those that the queue gives to restored events.
    EventList Load() {
        EventList events = ReadEvents(folder, stashFile);
        std::int64_t id = -std::ssize(events);
        for (const EventRef& event : events) {
            texts.emplace(std::pair(Place::Pending, id++), event->ToJson());
        }
        return events;
    }

    void Apply(std::vector<EventQueue::Change>& changes) {
        for (EventQueue::Change& change : changes) {
            texts.erase({Place::Pending, change.id});
            texts.erase({Place::Sent, change.id});
            if (change.place != Place::Gone) {
                texts.emplace(std::pair(change.place, change.id), std::move(change.json));
            }
        }
    }

    void Write() const {
        std::string json = "[";
        for (const auto& [key, text] : texts) {
            json += (json.size() > 1 ? ",\n" : "") + text;
        }
        folder.Write(stashFile, json + "]");
    }

    const Folder folder;
    std::atomic<int> waiting = 0;  // changes that have not reached the texts
    std::map<std::pair<Place, std::int64_t>, std::string> texts = {};
};

EventLocalStorage::EventLocalStorage(const Folder& folder, Background& background)
    : _background(background), _file(std::make_shared<File>(folder)) {}

void EventLocalStorage::SaveToFile(std::vector<EventQueue::Change> changes) {
    if (changes.empty()) {
        return;
    }
    ++_file->waiting;
    _background.Run([file = _file, changes = std::move(changes)]() mutable {
        file->Apply(changes);
        if (--file->waiting == 0) {  // else the next one writes for all of them
            file->Write();
        }
    });
}

Promise<EventList> EventLocalStorage::LoadFromFile() {
    return _background.Run([file = _file] { return file->Load(); });
}

}  // namespace sdk
