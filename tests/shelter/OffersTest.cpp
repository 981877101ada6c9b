#include "Night.h"
#include "shelter/AdBonuses.h"
#include "shelter/OfferViewsController.h"

using namespace shelter;
using Stage = OfferViewsController::Stage;

namespace {

class OffersTest : public ShelterTest {
protected:
    // Lets other offers go away again, and touches this one.
    void Open(const std::string& placement) {
        while (offers.CurrentStage() != Stage::Icon ||
               offers.CurrentOffer().Definition().placementId != placement) {
            night.Play(1);
        }
        offers.ShowOfferPopup();
        EXPECT_EQ(offers.CurrentStage(), Stage::Window);
    }

    Night& night = Visit();
    OfferViewsController& offers = night.Get<OfferViewsController>();
    UnitsController& units = night.Get<UnitsController>();
};

TEST_F(OffersTest, MultiplyTheDamageForAWhile) {
    Open("ShelterDamage");
    offers.ShowAd();
    night.ads.video.Fail(economy::AdsFailedException());
    EXPECT_EQ(offers.CurrentStage(), Stage::Window);
    EXPECT_EQ(units.TotalDamage(), 2);

    offers.ShowAd();
    night.ads.video.Complete();
    EXPECT_EQ(units.TotalDamage(), 6);
    night.Play(59.9);
    EXPECT_EQ(offers.CurrentStage(), Stage::Bonus);
    EXPECT_EQ(units.TotalDamage(), 6);
    night.Play(.2);
    EXPECT_EQ(offers.CurrentStage(), Stage::Waiting);
    EXPECT_EQ(units.TotalDamage(), 2);
    night.Play(59.8);
    EXPECT_EQ(offers.CurrentStage(), Stage::Waiting);
    night.Play(.3);
    EXPECT_EQ(offers.CurrentStage(), Stage::Icon);
    EXPECT_THAT(night.analytics.notes,
                testing::ElementsAre("visit 0 0 0 0", "ShelterDamage", "ShelterDamage 0", "ShelterDamage",
                                     "ShelterDamage 1"));
}

TEST_F(OffersTest, BringOneBonusAndOnlyWhileTheirWindowIsOpen) {
    Open("ShelterMoney");
    const double before = night.Money();
    EXPECT_EQ(offers.CurrentOffer().RewardVolume(), 600);
    offers.ShowAd();
    offers.CloseOfferPopup();
    night.ads.video.Complete();
    EXPECT_EQ(night.Money(), before);

    Open("ShelterMoney");
    const double now = night.Money();
    offers.ShowAd();
    Deferred<> first = std::move(night.ads.video);
    offers.ShowAd();
    first.Complete();
    night.ads.video.Complete();
    EXPECT_EQ(night.Money(), now + 600);
    EXPECT_EQ(offers.CurrentStage(), Stage::Waiting);
}

TEST_F(OffersTest, DontComeWhereThereAreNoVideos) {
    night.ads.hasVideos = false;
    offers.OnInitialise();
    night.Play(600, 1);
    EXPECT_EQ(offers.CurrentStage(), Stage::Waiting);
}

TEST_F(OffersTest, NeedNoVideoWhenAdvertisementsWereBoughtOff) {
    night.storage.isNoAds = true;
    Open("ShelterDamage");
    offers.ShowAd();
    EXPECT_EQ(units.TotalDamage(), 6);
}

}  // namespace
