#include "PlatformTest.h"

#include <gmock/gmock.h>

#include <ctime>

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAreArray;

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

TEST_F(PlatformTest, ARestartSendsAgainWhatGotLost) {
    Store(1);
    server.Script(batches, 1, {.status = 500});
    PlatformRun run(folder, server.Address());
    run.Start();
    Await(run, "New send interval: 45 seconds");
    Calls();
    run.root->Restart();
    Drain(run);
    const std::vector<Batch> calls = Calls();
    EXPECT_THAT(calls, Contains(Field(&Batch::path, "/platform/start")));
    EXPECT_THAT(calls, Contains(Field(&Batch::events, Contains("stored0"))));
}

TEST_F(PlatformTest, TellsOfLongLooksAwayAndRenewsAnOldSession) {
    PlatformRun run(folder, server.Address());
    run.Start();
    run.Until([&] { return run.root->IsInitialized(); });
    run.Play(.5);
    Drain(run);
    Calls();
    for (const double seconds : {19, 20}) {
        run.clock.Pass(seconds);
        run.focused.Raise(false);
        run.focused.Raise(true);
    }
    run.Play(1);
    Drain(run);
    EXPECT_THAT(Calls().back().events, ElementsAre("focus"));
    EXPECT_THAT(server.Journal().back().body, HasSubstr(R"("reason":"FocusOut")"));

    run.focused.Raise(false);
    run.clock.Pass(86401);
    run.focused.Raise(true);
    run.Until([&] { return server.Journal().back().path == "/platform/start"; });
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
    for (int i = 0; i < 300; ++i) {
        const double start = SecondsOfThisThread();
        manager.SendEvent(factory.Make(sdk::EventKind::HeartBeat));
        least = std::min(least, SecondsOfThisThread() - start);
    }
    EXPECT_LT(least, .0001);
    EXPECT_EQ(manager.queue.GetAllEvents().size(), 5300);
}

}  // namespace
