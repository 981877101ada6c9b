#include "PlatformRun.h"
#include "engine/core/JsonNode.h"

#include <gmock/gmock.h>

#include <ctime>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAreArray;

class PlatformTest : public testing::Test, protected TempFolder {
protected:
    struct Batch {
        std::string path;
        std::vector<std::string> events;  // their ids, or their names where the test gave them none
    };

    // What the platform server was asked for since the last call.
    std::vector<Batch> Calls() {
        std::vector<Batch> calls;
        const std::vector<server::Received> journal = server.Journal();
        for (; _seen < journal.size(); ++_seen) {
            const server::Received& one = journal[_seen];
            if (one.path.starts_with("/platform") || one.path.starts_with("/proxy")) {
                calls.push_back({one.path, one.path.ends_with("/events") ? Events(one.body)
                                                                         : std::vector<std::string>()});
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

    // As earlier runs have left them.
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

    // Until only so many are left, and nothing is on its way.
    void Drain(PlatformRun& run, std::size_t left = 0) {
        run.Until([&] { return run.root->IsInitialized(); });
        run.Until([&] {
            run.Finish();
            const std::optional<std::string> stash = folder.Read("_eventStash");
            return stash && Events(*stash).size() == left;
        });
    }

    // Waits for the next line with these words.
    void Await(PlatformRun& run, const std::string& words) {
        run.Until([&] {
            return std::ranges::any_of(
                console.Take(), [&](const std::string& line) { return line.find(words) != line.npos; });
        });
    }

    void Configure(const std::string& config) {
        Folder(folder.Path() + "-server").Write("config.json", config);
    }

    struct Configuration {
        std::string text;
        sdk::ConfigLoadType type;
        std::vector<std::string> cacheTags;  // of each attempt
    };
    Configuration LoadConfiguration() {
        const std::size_t before = server.Journal().size();
        PlatformRun run(folder, server.Address());
        run.Start();
        run.root->RequestConfig();
        run.Until([&] {
            run.Play(.25);
            return run.root->ConfigLoaded();
        });
        Configuration loaded{run.root->Config(), run.root->Knowledge().configLoadType, {}};
        const std::vector<server::Received> journal = server.Journal();
        for (std::size_t i = before; i < journal.size(); ++i) {
            if (journal[i].path == "/config/node/1/config") {
                const auto tag = journal[i].headers.find("CacheTag");
                loaded.cacheTags.push_back(tag == journal[i].headers.end() ? "" : tag->second);
            }
        }
        return loaded;
    }

    LogCapture console;
    server::GameServer server{Folder(folder.Path() + "-server")};

private:
    std::size_t _seen = 0;
};

const std::string batches = "/platform/1/batch/events";
const std::string confirmation = "/platform/1/batch/confirmation";

TEST_F(PlatformTest, SendsWhatWasStoredOnceAndInOrder) {
    Store(250);
    PlatformRun run(folder, server.Address());
    run.Start();
    Drain(run);
    const std::vector<Batch> calls = Calls();
    ASSERT_EQ(calls.size(), 5);
    EXPECT_EQ(calls[0].path, "/platform/");
    EXPECT_EQ(calls[1].path, "/platform/start");
    EXPECT_EQ(calls[2].events, Stored(0, 100));
    EXPECT_EQ(calls[3].events, Stored(100, 200));
    EXPECT_EQ(calls[4].events, Stored(200, 250, "heart_beat"));
}

TEST_F(PlatformTest, ABatchThatFailedLeavesWithTheNextRun) {
    Store(200);
    server.Script(batches, 1, {.status = 500});
    {
        PlatformRun run(folder, server.Address());
        run.Start();
        Drain(run, 100);
        const std::vector<Batch> calls = Calls();
        ASSERT_EQ(calls.size(), 5);
        EXPECT_EQ(calls[2].events, Stored(0, 100));
        EXPECT_EQ(calls[3].path, "/proxy/1/batch/events");
        EXPECT_EQ(calls[3].events, Stored(100, 150));
        EXPECT_EQ(calls[4].path, batches);
        EXPECT_THAT(calls[4].events, UnorderedElementsAreArray(Stored(150, 200, "heart_beat")));
        std::vector<std::string> intervals = console.Take();
        std::erase_if(intervals,
                      [](const auto& line) { return line.find("New send interval") == line.npos; });
        EXPECT_THAT(intervals, ElementsAre(HasSubstr(": 45 seconds"), HasSubstr(": 15 seconds")));
    }
    PlatformRun run(folder, server.Address());
    run.Start();
    Drain(run);
    EXPECT_EQ(Calls()[2].events, Stored(0, 100));
}

TEST_F(PlatformTest, AnEventThatTheServerRefusesHoldsBackNoOthers) {
    Store(3);
    server.Script(batches, 1, {.status = 422, .body = R"(No: {"detail":"?","event_uuids":["stored1"]})"});
    {
        PlatformRun run(folder, server.Address());
        run.Start();
        Drain(run, 2);
    }
    Calls();
    PlatformRun run(folder, server.Address());
    run.Start();
    Drain(run);
    EXPECT_THAT(Calls()[2].events, ElementsAre("stored0", "stored2"));
}

TEST_F(PlatformTest, APurchaseIsSentUntilTheServerConfirmsIt) {
    PlatformRun run(folder, server.Address());
    run.Start();
    run.Until([&] { return run.root->IsInitialized(); });
    const auto buy = [&] {
        run.root->TrackPurchase({.currencyIso = "EUR", .revenue = 1.99, .sku = "gold"});
        run.Play(.5);
        Drain(run);
        return Calls().back().events;
    };
    EXPECT_THAT(buy(), ElementsAre("heart_beat", "purchase", "unique_pu"));

    server.Script(confirmation, 1, {.body = R"({"confirmed_event_uuids":[],"unconfirmed_event_uuids":[]})"});
    run.Play(59);
    EXPECT_THAT(Calls(), IsEmpty());
    run.Play(1.5);
    Await(run, "Confirmation Response");
    Drain(run);
    EXPECT_THAT(buy(), ElementsAre("purchase", "purchase"));
    EXPECT_EQ(Events(*folder.Read("confirmation.json")).size(), 2);

    run.Play(61);
    Await(run, "Confirmation Response");
    run.Play(60);
    Drain(run);
    EXPECT_EQ(folder.Read("confirmation.json"), "[]");
}

TEST_F(PlatformTest, WhatHappenedWithoutAServerArrivesLater) {
    {
        PlatformRun run(folder, "http://127.0.0.1:1/");
        run.Start();
        for (const char* name : {"a", "b", "c"}) {
            run.root->TrackCustomEvent(name, {});
            run.Play(1);
        }
        EXPECT_FALSE(run.root->IsInitialized());
    }
    PlatformRun run(folder, server.Address());
    run.Start();
    run.root->TrackCustomEvent("d", {});
    Drain(run);
    EXPECT_THAT(Calls()[2].events, ElementsAre("a", "b", "c", "d"));
}

TEST_F(PlatformTest, KeepsTheConfigurationForDaysWithoutOne) {
    using sdk::ConfigLoadType;
    const std::string config = R"({"calver": "c1__b2", "bundle_version": "1.0", "blocks": []})";
    const Configuration none = LoadConfiguration();
    EXPECT_EQ(none.text, "{}");
    EXPECT_EQ(none.type, ConfigLoadType::Default);
    EXPECT_THAT(none.cacheTags, ElementsAre("", "", ""));

    Configure(config);
    const Configuration first = LoadConfiguration();
    EXPECT_EQ(first.text, config);
    EXPECT_EQ(first.type, ConfigLoadType::Downloaded);
    EXPECT_THAT(first.cacheTags, ElementsAre(""));

    const Configuration second = LoadConfiguration();
    EXPECT_EQ(second.text, config);
    EXPECT_EQ(second.type, ConfigLoadType::Reuse);
    EXPECT_THAT(second.cacheTags, ElementsAre("96ce9011e42d24f757bbcaae659fd86d"));

    server.Script("/config/node/1/config", 3, {.status = 500});
    const Configuration third = LoadConfiguration();
    EXPECT_EQ(third.text, config);
    EXPECT_EQ(third.type, ConfigLoadType::Saved);
}

double SecondsOfThisThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

TEST_F(PlatformTest, OneMoreEventCostsLittleHoweverManyWait) {
    Store(5000);
    PlatformRun run(folder, "");
    sdk::AppKnowledge knowledge(run.Host());
    const sdk::EventFactory factory(knowledge);
    sdk::EventManager manager(knowledge.host, 100);
    run.Until([&] { return manager.Restored().Done(); });
    double least = 1;
    for (int i = 0; i < 50; ++i) {
        const double start = SecondsOfThisThread();
        manager.SendEvent(factory.Make(sdk::EventKind::HeartBeat));
        least = std::min(least, SecondsOfThisThread() - start);
    }
    EXPECT_LT(least, .0001);
    EXPECT_EQ(manager.queue.GetAllEvents().size(), 5050);
}

}  // namespace
