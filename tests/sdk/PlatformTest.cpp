#include "PlatformTest.h"
#include "engine/core/Text.h"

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

TEST_F(PlatformTest, AFailedBatchIsSentInTheNextRun) {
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
    std::vector<Batch> calls;
    Until([&] {
        std::ranges::copy(Calls(), std::back_inserter(calls));
        return calls.size() > 2;
    });
    EXPECT_EQ(calls[2].events, Stored(0, 100));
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
    Until([&] { return run.root->IsInitialized(); });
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
    Await("Confirmation Response");
    Drain(run);
    EXPECT_THAT(buy(), ElementsAre("purchase", "purchase"));
    EXPECT_EQ(Events(*folder.Read("confirmation.json")).size(), 2);

    run.Play(61);
    Await("Confirmation Response");
    run.Play(60);
    Drain(run);
    EXPECT_EQ(folder.Read("confirmation.json"), "[]");
}

TEST_F(PlatformTest, EventsWithoutAServerAreSentInTheNextRun) {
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

TEST_F(PlatformTest, ARestartSendsAFailedBatchAgain) {
    Store(1);
    server.Script(batches, 1, {.status = 500});
    PlatformRun run(folder, server.Address());
    run.Start();
    Await("New send interval: 45 seconds");
    Calls();
    run.root->Restart();
    Drain(run);
    const std::vector<Batch> calls = Calls();
    EXPECT_THAT(calls, Contains(Field(&Batch::path, "/platform/start")));
    EXPECT_THAT(calls, Contains(Field(&Batch::events, Contains("stored0"))));
}

TEST_F(PlatformTest, ReportsALongLookAtTheGameAndRenewsAnOldSession) {
    PlatformRun run(folder, server.Address());
    run.Start();
    Until([&] { return run.root->IsInitialized(); });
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
    const Batch last = Calls().back();
    EXPECT_THAT(last.events, ElementsAre("focus"));
    EXPECT_THAT(last.body, HasSubstr(R"("reason":"FocusOut")"));

    run.focused.Raise(false);
    run.clock.Pass(86401);
    run.focused.Raise(true);
    Until([&] {
        const std::vector<Batch> calls = Calls();
        return !calls.empty() && calls.back().path == "/platform/start";
    });
}

TEST_F(PlatformTest, WritesEachValueBehindItsKey) {
    using namespace sdk;
    PlatformRun run(folder, "http://127.0.0.1:1/");
    run.Start();
    PlatformSdkRoot& root = *run.root;
    const PlatformSdkRoot::AdPlacement button{"x2", EventPlacementType::LimitedTimeEvent,
                                              EventAdFormat::Rewarded, false};
    const PlatformSdkRoot::CurrencyChange gems{
        "Level_1", EventPlacementType::Main, EventCurrencyType::Hard, "gems", BigInt(2.7), 12};
    root.TrackLaunch(100, 50, 5);
    root.TrackCurrencyGet(gems);
    root.TrackCurrencySpend(gems, "chest");
    root.TrackAdClick(button);
    root.TrackAdStart(button, "net", "ad", "id");
    root.TrackAdFinish(button, "net", "ad", "id");
    root.TrackQuest(QuestProgress::Complete, 7, "Eggs", QuestType::Daily);
    root.TrackOffer(OfferStatus::Purch, {"pack", "", "group", "shop", EventPlacementType::Main, "gems"});
    root.TrackResourcesGet({"Main", "Currency", "PieCurrency", "shop", "pie", 2, 12});
    Until([&] {
        run.Finish();
        return Events(folder.Read("_eventStash").value_or("[]")).size() == 9;
    });
    const std::string ad = R"("placement_name":"x2","placement_type":"LTE","ad_format":"reward",)";
    const std::string amount = R"("placement_name":"Level_1","placement_type":"Main","currency_type":"hard",)"
                               R"("currency_name":"gems","currency_value":"2","currency_total":"12")";
    const std::string values[] = {
        R"("hard_currency":100,"soft_currency":50,"store":"GooglePlay"})",
        amount + "}",
        amount + R"(,"item":"chest"})",
        R"("status":"click",)" + ad + R"("not_available":true})",
        R"("status":"start",)" + ad +
            R"("network":"net","ad_id":"ad","not_available":true,"ad_platform_id":"id"})",
        R"("status":"finish",)" + ad + R"("network":"net","ad_id":"ad","ad_platform_id":"id"})",
        R"("quest_number":7,"status":"complete","quest_name":"Eggs","quest_type":"Daily"})",
        R"("offer_id":"pack","status":"purch","sku":"pack","sku_group":"group","offer_content":"gems",)"
        R"("placement_name":"shop","placement_type":"Main"})",
        R"("placement_type":"Main","resource_type":"Currency","resource_name":"PieCurrency",)"
        R"("placement_name":"shop","item":"pie","increment":2,"value":12})",
    };
    const std::string stash = *folder.Read("_eventStash");
    const std::vector<std::string_view> lines = Lines(stash);
    for (std::size_t i = 0; i < std::size(values); ++i) {
        EXPECT_THAT(std::string(lines.at(i)), HasSubstr(R"("platform":"android",)" + values[i]));
    }
}

double SecondsOfThisThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// The shortest of many times, while this many events already wait.
double SecondsOfOneMore(const Folder& folder, std::size_t waiting) {
    PlatformRun run(folder, "");
    sdk::AppKnowledge knowledge(run.Host());
    const sdk::EventFactory factory(knowledge);
    sdk::EventManager manager(knowledge.host, 100);
    Until([&] { return manager.Restored().Done(); });
    double least = 1;
    for (int i = 0; i < 300; ++i) {
        const double start = SecondsOfThisThread();
        manager.SendEvent(factory.Make(sdk::EventKind::HeartBeat));
        least = std::min(least, SecondsOfThisThread() - start);
    }
    EXPECT_EQ(manager.queue.GetAllEvents().size(), waiting + 300);
    return least;
}

TEST_F(PlatformTest, OneMoreEventCostsLittleHoweverManyWait) {
    const double alone = SecondsOfOneMore(folder, 0);
    Store(5000);
    EXPECT_LT(SecondsOfOneMore(folder, 5000), 10 * alone);
}

}  // namespace
