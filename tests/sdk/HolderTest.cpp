#include "../economy/Finance.h"
#include "PlatformRun.h"
#include "definitions/Rewards.h"
#include "engine/core/JsonNode.h"
#include "sdk/PlatformSDKHolder.h"
#include "services/IMediation.h"
#include "shop/OfferNews.h"
#include "world/Player.h"

using namespace definitions;

namespace {

struct NoMediation final : services::IMediation {
    void Initialize(const std::string&) override {}
    void Load(economy::EventAdFormat, const std::string&) override {}
    bool IsReady(economy::EventAdFormat, const std::string&) const override { return false; }
    void Show(economy::EventAdFormat, const std::string&, const std::string&) override {}
};

// A program that has a platform, but hasn't reached it yet.
struct Program {
    TempFolder player;
    PlatformRun run{player.folder, "http://127.0.0.1:1/"};
    sdk::Host host = run.Host();
    sdk::BuiltInConfig builtIn;
    NoMediation ads;
};

class HolderTest : protected Program, public economy::FinanceTest {
protected:
    HolderTest()
        : FinanceTest(TypeList().Add<shop::OfferNews, sdk::PlatformSDKHolder>(), [this](Scope& scope) {
              scope.Give(host).Give(builtIn).Give<services::IMediation>(ads);
          }) {}

    // The events that would be sent, each as the values of these keys.
    economy::Notes Events(const std::vector<std::string>& keys) {
        run.paused.Raise(true);
        run.Finish();
        economy::Notes events;
        for (const JsonNode& event : ParseJson(*player.folder.Read("_eventStash")).members) {
            std::string line;
            for (const std::string& key : keys) {
                const JsonNode* value = event.Find(key);
                line += value ? (line.empty() ? "" : " ") + value->text : "";
            }
            events.push_back(line);
        }
        return events;
    }
};

TEST_F(HolderTest, ReportsThePiesThatPlayersGet) {
    Game().Replace<world::PieCurrency>(10.2);
    finance->Give(std::make_shared<PieCurrencyReward>(2.7), {}, RewardViewOptions::Default);
    EXPECT_EQ(Events({"event_name", "event_type", "currency_name", "currency_value", "currency_total",
                      "increment", "value"}),
              (economy::Notes{"currency_get ribbons 2 12", "custom resources_get 2 12"}));
}

}  // namespace
