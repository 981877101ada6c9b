#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "sdk/EventEnums.h"

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

class BigInt;
struct Duration;

namespace definitions {
enum class LevelType;
}
namespace quests {
class Quest;
}

namespace sdk {

// Turns what happens in the game into the events of one outside service. Every reporter is told everything,
// and each overrides only what its service wants to know.
class IAnalyticsReporter {
public:
    virtual ~IAnalyticsReporter() = default;

    using Text = const std::string&;

    // Where and when a player watches or pays. `levelType` is the thematic event's id, or the kind of level.
    struct Place {
        std::string levelType;
        int rank = 0;
        int questCount = 0;
        int sessionId = 0;
    };
    struct Purchase {
        // Null for any other price. For a collection card another price is a mistake, which is logged.
        const definitions::HardCurrencyPrice* Gems() const;

        definitions::Price price;
        definitions::Reward reward;
        std::string paramName;
        definitions::LevelType levelType;
        std::string levelTypeName;
    };
    struct Revenue {
        double amount;
        std::string currency;
        std::string transactionId;
        std::string productId;
        int playerLevel;
        bool isValid;
        definitions::LevelType levelType;
        Place place;
        std::string receipt;
    };
    struct SuccessfulAd {
        std::string sourceAds;
        std::string network;
        double revenue;
        std::string currency;
        std::string adsId;
        int playerLevel;
        Place place;
        EventAdFormat format;
        std::string adPlatformId;
    };
    struct Offer {
        std::string offerId;
        std::string productId;
        std::string placement;
        EventPlacementType placementType;
        std::string content;
    };
    struct ShownOffer {
        std::string offerId;
        std::string purchaseId;
        std::string status;
        std::string placement;
        long purchaseTimerMs;
        Place place;
        std::string customData;
    };

    // Money
    virtual void TrackInGamePurchase(const Purchase&) {}
    virtual void TrackRevenue(const Revenue&) {}
    virtual void TrackSessionStart(double /*hardCurrency*/, const BigInt& /*softCurrency*/) {}
    virtual void TrackRewardedGet(Text /*placement*/, EventPlacementType) {}
    virtual void OnSoftCurrencyReward(const BigInt& /*delta*/, const BigInt& /*total*/, Text /*placement*/) {}

    // Towns and buildings
    virtual void GoNextCity(int /*current*/, Text /*next*/) {}
    virtual void OpenFarm(int /*levelIndex*/, int /*buildingNumber*/) {}
    virtual void AutomateFarm(int /*levelIndex*/, int /*buildingNumber*/) {}
    virtual void ReportPlayerProgress(Text /*levelIndex*/,
                                      const std::vector<std::pair<std::string, std::string>>&) {}
    virtual void TrackNewLevel(int /*levelIndex*/) {}
    virtual void TrackLevelStep(Text /*levelSubName*/, int /*levelSub*/, Text /*group*/) {}
    virtual void TrackItemLevel(Text /*name*/, int /*level*/, Text /*subtype*/, const definitions::Price&) {}
    virtual void EventProgress(int /*milestone*/) {}

    // Advertising
    virtual void CountShowedAds(int /*showedAds*/, const std::optional<Duration>& /*sinceFirstStart*/) {}
    virtual void EventAdsProposal(Text /*sourceAds*/, Text /*productId*/, Text /*placement*/,
                                  EventPlacementType) {}
    virtual void RV_Proposal(Text /*sourceAds*/, const Place&) {}
    virtual void RV_Open(Text /*sourceAds*/, const Place&, EventAdFormat) {}
    virtual void EventAdsStartShow(float /*deltaLoadAdTime*/, Text /*sourceAds*/, Text /*levelType*/,
                                   EventAdFormat, Text /*id*/) {}
    virtual void EventAdsErrorShow(Text /*sourceAds*/, Text /*errorId*/, int /*errorCode*/, Text /*network*/,
                                   EventAdFormat) {}
    virtual void EventAdsClick() {}
    virtual void EventAdsSuccessShow(const SuccessfulAd&) {}
    virtual void EventAdsRevenuePaid(Text /*network*/, double /*revenue*/, Text /*currency*/) {}
    virtual void EventNoAdsTimeout(float /*timeoutSec*/) {}

    // Quests and the tutorial
    virtual void EventStartQuest(int /*levelIndex*/, int /*id*/, const quests::Quest&) {}
    virtual void EventCompleteQuest(int /*levelIndex*/, int /*id*/, const quests::Quest&) {}
    virtual void EventGetPrizeQuest(int /*levelIndex*/, int /*id*/, const quests::Quest&) {}
    virtual void EventQuestAvailable(int /*questId*/, const quests::Quest&) {}
    virtual void EventExtendedTutorial(int /*step*/) {}
    virtual void EventStartTutorial(int /*id*/) {}
    virtual void EventCompleteTutorial(int /*id*/) {}
    virtual void EventTutorial(int /*step*/) {}

    // Events and side towns
    virtual void EventSpecialEventOut(Text /*sourceId*/) {}
    virtual void EventStartBonusLevel(int /*levelId*/) {}
    virtual void EventCompleteBonusLevel(int /*levelId*/, int /*lastQuest*/) {}
    virtual void TrackThematicEventStart(Text /*eventName*/, int /*level*/) {}
    virtual void TrackThematicEventProgressRank(Text /*progressType*/, int /*rank*/, int /*level*/) {}
    virtual void TrackThematicEventFinish(const Place&, float /*leaderboardPercent*/, Text /*levelId*/) {}
    virtual void MiniGameTracking(Text /*userLevel*/, Text /*timeTotal*/, Text /*waveTotal*/,
                                  Text /*timeOrigin*/) {}
    virtual void StartAdsTracking(Text /*placement*/) {}
    virtual void FinishAdsTracking(Text /*placement*/, Text /*click*/) {}

    // Time, consent, and whatever else there is
    virtual void EventFirst60MTimer(int /*currentMinute*/, int /*sessionNum*/) {}
    virtual void EventEach24HTimer(int /*daysNumber*/, int /*time*/, int /*sessionsAmount*/) {}
    virtual void EventAgreementRequest(Text /*name*/, Text /*status*/, float /*time*/) {}
    virtual void TrackAnalyticsEvent(Text /*eventName*/, const std::map<std::string, std::string>&) {}

    // Offers
    virtual void TrackOfferShow(const ShownOffer&) {}
    virtual void OnOfferClicked(const Offer&) {}
    virtual void OnOfferShow(const Offer&) {}
    virtual void OnOfferPurchased(const Offer&) {}
    virtual void OnOfferGet(const Offer&) {}
};

}  // namespace sdk
