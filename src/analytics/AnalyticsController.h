#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "foundation/StoredValue.h"
#include "sdk/IAnalyticsReporter.h"
#include "shelter/IShelterAnalytics.h"
#include "shop/OfferNews.h"
#include "tutorial/IStatistics.h"

namespace definitions {
struct ManagersCardReward;
}
namespace economy {
class IAdsController;
class LevelsService;
struct AdStart;
struct AdSuccess;
struct ResultPurchase;
}  // namespace economy
namespace foundation {
class TimeCheatPrevention;
}
namespace shop {
class IShopCatalogue;
}
namespace world {
class EcsWorlds;
struct CurrentThematicEvent;
}  // namespace world

namespace analytics {

class AnalyticsTimerService;
class ISocialNetwork;

// Tells all statistics services what players do. It adds where the player is, and reports some events only
// once; each reporter translates them for its service. AnalyticsManager connects it to a level.
class AnalyticsController final : public tutorial::IStatistics,
                                  public shelter::IShelterAnalytics,
                                  public ITick {
public:
    using Reporter = sdk::IAnalyticsReporter;
    using Text = const std::string&;

    AnalyticsController(Lifetime& scopeLife, Every<Reporter> reporters, const world::EcsWorlds& worlds,
                        const economy::LevelsService& levels, economy::IAdsController& ads,
                        AnalyticsTimerService& time, const foundation::TimeCheatPrevention& trustedClock,
                        Maybe<ISocialNetwork> socialNetwork, Preferences& preferences);

    void Initialize();  // once, before the first level

    // Passes an event to every reporter: `Tell<&Reporter::EventAdsClick>()`. One that fails stops no other.
    template<auto operation, class... A>
    void Tell(const A&... event) const {
        TellEach(OperationName<operation>(), [&](Reporter& reporter) { (reporter.*operation)(event...); });
    }

    // The level and its buildings
    void SetCurrentNumberLevel(int levelId);
    void TrackSessionStart();  // once in each run, after new players have got their first money
    void OpenFarm(int buildingNumber);
    void AutomateFarm(int buildingNumber);
    void EventCheckProgressByBuildings(int highestOpened);

    // Quests and the tutorial
    void EventStartQuest(const quests::Quest& quest);
    void EventCompleteQuest(const quests::Quest& quest);
    void EventGetPrizeQuest(const quests::Quest& quest);
    void ForgetQuestsOf(int levelId);  // when a side town starts again, or an event ends
    void EventStartTutorial(int step);
    void EventCompleteTutorial(int step);  // once the whole tutorial is done
    void TutorialStep(int step) override;

    // Money
    void ResultInAppPurchase(const economy::ResultPurchase& result);
    void OnRewardedGet(bool noAds, Text placement);
    void WelcomeBackOnSoftCurrencyReward(Text placement, const BigInt& delta);
    void OnCardsBought(const definitions::Price& price, const definitions::ManagersCardReward& cards);
    void TrackOfferGet(const shop::IShopCatalogue& shop);  // what is for sale when the first level begins
    void OnOfferShow(const shop::OfferNews::Offer& offer);
    void OnOfferPurchased(const shop::OfferNews::Offer& offer);
    void OnOfferClicked(const shop::OfferNews::Offer& offer);

    // Advertising
    void CountShowedAds(int showedAds);
    void RV_Proposal(Text sourceId);
    void RV_Open(Text sourceId, economy::EventAdFormat format);
    void EventAdsChangeAvailableShow(bool isAvailable);
    void EventAdsStartShow(const economy::AdStart& ad);
    void EventAdsSuccessShow(const economy::AdSuccess& ad);
    void OnTick(float seconds) override;

    // The shelter
    void MiniGameTracking(Text userLevel, Text timeTotal, Text waveTotal, Text timeOrigin) override;
    void TrackingStartAds(Text placement) override;
    void TrackingFinishAds(Text placement, Text click) override;

    Reporter::Place Here() const;
    definitions::EventPlacementType PlacementType() const;

    Lifetime& life;

private:
    // Cuts the name out of the compiler's text: "[operation = &sdk::IAnalyticsReporter::EventAdsClick]".
    template<auto operation>
    static constexpr std::string_view OperationName() {
        std::string_view text = __PRETTY_FUNCTION__;
        text.remove_prefix(text.rfind(':') + 1);
        return text.substr(0, text.size() - 1);
    }
    void TellEach(std::string_view operation, const Callback<void(Reporter&)>& tell) const;

    Reporter::Offer About(const shop::OfferNews::Offer& offer) const;
    void TrackOfferShow(const shop::OfferNews::Offer& offer, bool isPurchased) const;
    const world::CurrentThematicEvent* Event() const;  // the one whose town the player is in, or null
    void ReportPlayerProgress(std::optional<int> questId = {}) const;
    void EventProgress(int milestone) const;
    bool IsNew(const std::string& questStep);
    void ForgetSteps(const Callback<bool(const std::string&)>& isOver);

    Every<Reporter> _reporters;
    const world::EcsWorlds& _worlds;
    const economy::LevelsService& _levels;
    economy::IAdsController& _ads;
    AnalyticsTimerService& _time;
    const foundation::TimeCheatPrevention& _trustedClock;
    Maybe<ISocialNetwork> _socialNetwork;
    Preferences& _preferences;

    foundation::StoredValue<int> _showedAds;
    foundation::StoredValue<std::vector<int>> _reportedLevels;
    foundation::StoredValue<std::vector<std::string>> _reportedPayments;  // by their transactions
    foundation::StoredValue<std::vector<std::string>> _questSteps;        // reported, of unfinished quests

    int _levelIndex = 0;
    bool _isSessionStartTracked = false;
    bool _isOfferGetTracked = false;
    bool _isAvailableAd = true;
    float _waitsForAd = 0;       // in game seconds
    float _deltaLoadAdTime = 0;  // how long the available ad took to load
};

}  // namespace analytics
