#include "PlatformRun.h"

#include <gmock/gmock.h>

namespace {

using namespace sdk;
using testing::Contains;
using testing::HasSubstr;

class EventFactoryTest : public testing::Test, protected TempFolder {
protected:
    LogCapture console;
    PlatformRun run{folder, ""};
    AppKnowledge knowledge{run.Host()};
    EventFactory factory{knowledge};
};

// An event's id is random.
std::string Without(EventData event, const std::string& key) {
    event.Set(key, "?");
    return event.ToJson();
}

TEST_F(EventFactoryTest, WritesTheKeysOfAKindInTheirOrder) {
    EXPECT_EQ(Without(factory.GetLevelEvent("Farm \"1\"", 5, true), "event_uuid"),
              R"({"event_name":"level","event_uuid":"?","generated_at":"2026-01-09T09:00:00.0000000Z",)"
              R"("session_id":null,"appsflyer_id":"","bundle_id":"games.example.farm","level_number":5,)"
              R"("platform":"android","level_name":"Farm \"1\"","level_end":true})");
    EXPECT_EQ(knowledge.LevelNumber(), 6);
}

TEST_F(EventFactoryTest, KnowsTheAttributionIdAlsoWhenItsServiceIsSilent) {
    knowledge.SetAttributionId("17-5");
    AppKnowledge later(run.Host());
    EXPECT_THAT(EventFactory(later).GetLevelEvent("Farm", 5, true).ToJson(),
                HasSubstr(R"("appsflyer_id":"17-5")"));
}

TEST_F(EventFactoryTest, ACustomEventHasNoKeyTwice) {
    const EventData event = factory.GetCustomEvent("tutorial", "", {{"step", 3}, {"step_name", {}}});
    EXPECT_THAT(event.ToJson(), HasSubstr(R"("platform":"android","step":3,"step_name":null})"));
    EXPECT_ANY_THROW(factory.GetCustomEvent("tutorial", "", {{"platform", "pc"}}));
}

TEST_F(EventFactoryTest, FindsTheOrderInTheStoresReceipt) {
    const struct {
        const char* receipt;
        const char* order;  // as it is sent
    } cases[] = {
        {"", ""},
        {R"({"Store":"x"})", ""},
        {R"({"Payload":"{\"json\":\"{\\\"orderId\\\":\\\"7\\\"}\"}"})", R"("store_order_id":"7")"},
        {R"({"Payload":"{\"orderID\":\"8\"}"})", R"("store_order_id":"8")"},
        {R"({"Payload":"{\"this\":\"x\",\"orderID\":\"8\"}"})", R"("store_order_id":null)"},
        {R"({"Payload":"<html>"})", R"("store_order_id":null)"},
    };
    for (const auto& [receipt, order] : cases) {
        const std::string event = factory.GetPurchaseEvent({.revenue = 1.99, .receipt = receipt}).ToJson();
        EXPECT_THAT(event, HasSubstr(order));
        EXPECT_EQ(event.find("store_order_id") == event.npos, *order == '\0') << event;
    }
    EXPECT_THAT(console.Take(), Contains(HasSubstr("Can't parse ")));
}

TEST_F(EventFactoryTest, CountsTheAttemptsAndFillsInTheIds) {
    EventData event = factory.Make(EventKind::HeartBeat);
    event.Stamp("s1", "", run.clock.Now());
    event.Stamp("s2", "p", run.clock.Now());
    EXPECT_EQ(event.Text("session_id"), "s1");
    EXPECT_EQ(event.Text("player_id"), "p");
    EXPECT_THAT(event.ToJson(), HasSubstr(R"("attempt_number":1,)"));
}

TEST(ConfigHashTest, IgnoresBlanks) {
    EXPECT_EQ(ConvertConfigToMD5("[ 1,\t2 ]\r\n"), ConvertConfigToMD5("[1,2]"));
    EXPECT_EQ(ConvertConfigToMD5("é"), "D1457B72C3FB323A2671125AEF3EAB5D");  // the hash of a question mark
    EXPECT_EQ(ConvertConfigToMD5(""), "");
}

}  // namespace
