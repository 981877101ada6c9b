#pragma once

#include "PlatformRun.h"
#include "engine/core/JsonNode.h"

#include <algorithm>

// The local server, and what earlier runs left behind.
class PlatformTest : public testing::Test, protected TempFolder {
protected:
    struct Batch {
        std::string path;
        std::vector<std::string> events;  // their ids, or their names where the test gave them none
        std::string body;
    };

    // The requests to the platform server since the last call.
    std::vector<Batch> Calls() {
        std::vector<Batch> calls;
        const std::vector<server::Received> journal = server.Journal();
        for (; _seen < journal.size(); ++_seen) {
            const server::Received& one = journal[_seen];
            if (one.path.starts_with("/platform") || one.path.starts_with("/proxy")) {
                calls.push_back(
                    {one.path, one.path.ends_with("/events") ? Events(one.body) : std::vector<std::string>(),
                     one.body});
            }
        }
        return calls;
    }

    static std::vector<std::string> Events(const std::string& body) {
        std::vector<std::string> told;
        for (const JsonNode& event : ParseJson(body).members) {
            const JsonNode* type = event.Find("event_type");
            const std::string& id = event.Find("event_uuid")->text;
            told.push_back(id.starts_with("stored") ? id : (type ? type : event.Find("event_name"))->text);
        }
        return told;
    }

    // Stores events as earlier runs leave them.
    void Store(int count) {
        std::string stash;
        for (const std::string& id : Stored(0, count)) {
            stash += (stash.empty() ? "[" : ",") + (R"({"event_uuid":")" + id) +
                     R"(","generated_at":"2026-01-09T08:00:00.0000000Z"})";
        }
        folder.Write("_eventStash", stash + "]");
    }

    static std::vector<std::string> Stored(int from, int to, const std::string& last = "") {
        std::vector<std::string> ids;
        for (int i = from; i < to; ++i) {
            ids.push_back("stored" + std::to_string(i));
        }
        if (!last.empty()) {
            ids.push_back(last);
        }
        return ids;
    }

    // Waits until only this many events are left, and none is on its way.
    void Drain(PlatformRun& run, std::size_t left = 0) {
        Until([&] { return run.root->IsInitialized(); });
        Until([&] {
            run.Finish();
            const std::optional<std::string> stash = folder.Read("_eventStash");
            return stash && Events(*stash).size() == left;
        });
    }

    // Waits for the next line with these words.
    void Await(const std::string& words) {
        Until([&] {
            return std::ranges::any_of(
                console.Take(), [&](const std::string& line) { return line.find(words) != line.npos; });
        });
    }

    LogCapture console;
    server::GameServer server{Folder(folder.Path() + "-server")};

private:
    std::size_t _seen = 0;
};
