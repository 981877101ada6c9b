#include "Night.h"
#include "foundation/ScientificNotation.h"
#include "shelter/ShelterController.h"

using namespace shelter;
using testing::HasSubstr;

namespace {

class ReturnTest : public ShelterTest {};

TEST_F(ReturnTest, FindsTheShelterAsItWasSavedLast) {
    Night& night = Visit();
    night.Get<EconomyController>().SetMoney(1000);
    night.Get<UnitShopController>().SwitchBuyMode();
    night.Get<UnitShopController>().BuyUnitLevels(*night.Get<UnitsController>().Find("unit_2"));
    night.Play(40.1);
    const auto saved = night.Get<ShelterController>().GetState();
    night.Play(4.9);
    night.Tomato().SetLevel(5);
    night.Saved();

    Night& next = Visit();
    const auto restored = next.Get<ShelterController>().GetState();
    EXPECT_EQ(next.Tomato().Level(), 1);
    EXPECT_EQ(next.Get<UnitsController>().Find("unit_2")->Level(), 3);
    EXPECT_EQ(next.Money(), saved->economy.money);
    EXPECT_EQ(restored->waves.index, saved->waves.index);
    EXPECT_NEAR(restored->waves.hitPointsPercentage, saved->waves.hitPointsPercentage, .02);
    EXPECT_NEAR(restored->totalSecondsSpentInMiniGame, 40, .1);
    EXPECT_EQ(next.Get<UnitShopController>().BuyMode(), ShopBuyMode::X10);
}

TEST_F(ReturnTest, PaysForDamageDealtBeforeThePlayerLeft) {
    Night& night = Visit();
    night.Play(4.9);  // the wave is paid after 5 seconds
    EXPECT_EQ(night.Money(), 0);
    night.Close();
    night.Saved();
    EXPECT_NEAR(Visit().Money(), 16, .5);
}

TEST_F(ReturnTest, IgnoresImpossibleValuesInTheSave) {
    const std::string record =
        R"({"t":"PlayerProfile.ShelterMiniGameState","v":{"Units":{"States":[{"Level":3,"Id":"unit_1"},)"
        R"({"Level":9,"Id":"tank"},{"Level":-1,"Id":"unit_2"}]},"Economy":{"Money":-5.0},)"
        R"("Waves":{"Index":4,"HitPointsPercentage":0.5},)"
        R"("LastLeaveAfterOfflineIncomeDate":"2026-01-09T09:00:00+00:00",)"
        R"("TotalSecondsSpentInMiniGame":12.0,"ShopBuyMode":7,"Version":2}})";
    folder.Write("Data/Profile.devsave",
                 R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":1,"MiniGames":[)"
                 R"({"t":"Data.ProfileMiniGameJsonData","v":{"Id":"1000","Data":[)" +
                     record + "]}}]}}");
    Night& night = Visit();
    const std::vector<std::string> lines = log.Take();
    EXPECT_EQ(std::ranges::count_if(lines, [](const auto& line) { return line.starts_with("Warning"); }), 4);
    EXPECT_EQ(night.Tomato().Level(), 3);
    EXPECT_EQ(night.Get<UnitsController>().Find("unit_2")->Level(), 0);
    EXPECT_EQ(night.Money(), 0);
    EXPECT_EQ(night.Get<WavesController>().Index(), 4);
    EXPECT_EQ(night.Get<WavesController>().HitPointsPercentage(), .5);
    EXPECT_EQ(night.Get<UnitShopController>().BuyMode(), ShopBuyMode::X1);

    night.Close();
    EXPECT_THAT(night.Saved(),
                HasSubstr(R"("Economy":{"Money":0.0},"Waves":{"Index":4,"HitPointsPercentage":0.5},)"
                          R"("LastLeaveAfterOfflineIncomeDate":"2026-01-09T09:00:00Z",)"
                          R"("TotalSecondsSpentInMiniGame":12.0,"ShopBuyMode":0,"Version":2}})"));
}

TEST_F(ReturnTest, OffersOfflineIncomeUntilItIsTaken) {
    Night& hidden = Visit();
    hidden.Close();
    clock.Pass(5 * 3600);
    hidden.Close();
    Night& ignored = Visit();
    EXPECT_EQ(ignored.Get<ShelterOfflineIncome>().SecondsOffered(), 4 * 3600);
    EXPECT_EQ(foundation::ToShortString(ignored.Get<ShelterOfflineIncome>().RewardVolume()), "28.8 K");
    ignored.Get<ShelterSaver>().Save();
    ignored.Saved();

    clock.Pass(3600);
    Night& night = Visit();
    auto& income = night.Get<ShelterOfflineIncome>();
    EXPECT_EQ(foundation::ToShortString(income.RewardVolume()), "28.8 K");
    income.ReceiveCachedRewardWithAd();
    EXPECT_EQ(night.Money(), 0);
    night.ads.video.Complete();
    EXPECT_EQ(night.Money(), 86400);
    const auto& waves = night.Get<WavesController>();
    EXPECT_EQ(waves.Index() + 1, 9);
    EXPECT_NEAR(waves.HitPoints(), 25318, 1);
    EXPECT_NEAR(waves.MaxHitPoints(), 36330, 1);

    night.LookAway(clock, 1);
    EXPECT_EQ(income.SecondsOffered(), 0);
    night.Close();
    night.Saved();
    clock.Pass(299);
    EXPECT_EQ(Visit().Get<ShelterOfflineIncome>().SecondsOffered(), 0);
}

// Players who take each video face the strongest waves.
TEST_F(ReturnTest, AWaveFallsInEachShortVisitOfTheFirstWeek) {
    Night& night = Visit();
    const auto& waves = night.Get<WavesController>();
    for (int visit = 0; visit < 21; ++visit) {
        night.LookAway(clock, 8 * 3600);
        night.Get<ShelterOfflineIncome>().ReceiveCachedRewardWithAd();
        night.ads.video.Complete();
        const int found = waves.Index();
        for (int purchase = 0; purchase < 18; ++purchase) {
            night.BuyAll();
            night.Play(10, 10);
        }
        EXPECT_GT(waves.Index(), found) << "visit " << visit;
    }
}

TEST_F(ReturnTest, SavesTheRewardOfAVideoAtOnce) {
    Night& killed = Visit();
    killed.LookAway(clock, 1000);
    killed.Get<ShelterOfflineIncome>().ReceiveCachedRewardWithAd();
    killed.ads.video.Complete();
    killed.Play(.1);
    killed.Saved();
    Night& night = Visit();
    EXPECT_GE(night.Money(), 6000);
    EXPECT_EQ(night.Get<ShelterOfflineIncome>().SecondsOffered(), 0);
}

TEST_F(ReturnTest, OfflineIncomeIgnoresDamageBoosts) {
    Night& night = Visit();
    const auto& income = night.Get<ShelterOfflineIncome>();
    night.Get<UnitsController>().AddDamageMultiplicationDuration(60, 3);
    night.LookAway(clock, 1000);
    EXPECT_EQ(income.RewardVolume(), 2000);
    night.Play(61);
    EXPECT_EQ(income.RewardVolume(), 2000);
}

TEST_F(ReturnTest, PaysForEachAbsenceOnce) {
    Night& night = Visit();
    auto& income = night.Get<ShelterOfflineIncome>();
    night.LookAway(clock, 1000);
    clock.Pass(50);  // the player looks at the offer, and the waves go on
    night.LookAway(clock, 2000);
    EXPECT_EQ(income.SecondsOffered(), 3000);

    income.ReceiveCachedRewardWithAd();
    income.ReceiveCachedReward();
    night.ads.video.Complete();
    EXPECT_EQ(night.Money(), 6000);

    night.LookAway(clock, 1000);
    income.ReceiveCachedRewardWithAd();
    night.ads.video.Fail(economy::AdsFailedException());
    EXPECT_EQ(night.Money(), 6000);
    EXPECT_EQ(income.SecondsOffered(), 1000);
}

}  // namespace
