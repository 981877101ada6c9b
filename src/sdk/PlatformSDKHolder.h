#pragma once

#include "engine/core/Needs.h"
#include "sdk/Config.h"
#include "sdk/IAnalyticsReporter.h"
#include "sdk/IPlatformSDK.h"
#include "sdk/PlatformSdkRoot.h"
#include "settings/IPlatformIds.h"

namespace economy {
class LevelsService;
struct FinanceNews;
}  // namespace economy
namespace services {
class IMediation;
}
namespace shop {
struct OfferNews;
}
namespace world {
class EcsWorlds;
}

namespace sdk {

// The default configuration, which came with the game: for days on which the remote one can't be loaded.
struct BuiltInConfig {
    std::string text;
};

// Connects the game to the platform: fetches its configuration, and tells the platform what happens.
class PlatformSDKHolder final : public IPlatformSDK,
                                public IAnalyticsReporter,
                                public settings::IPlatformIds,
                                public IInitialise {
public:
    PlatformSDKHolder(Lifetime& scopeLife, const Host& host, const BuiltInConfig& builtIn,
                      const world::EcsWorlds& worlds, economy::LevelsService& levels,
                      economy::FinanceNews& finance, shop::OfferNews& shop, services::IMediation& ads);

    void OnInitialise() override;

    Promise<> Initialize() override;
    const Config* GetConfig() const override { return _config ? &*_config : nullptr; }
    Promise<bool> IsOutdated() override;
    void TrackGameLoadFinish() override;

    std::string PlayerId() const override { return _root.Knowledge().PlayerId(); }
    std::string AttributionId() const override { return _root.Knowledge().AttributionId(); }
    std::string ConfigCalver() const override {
        return _config && !_root.Knowledge().isDefaultConfig ? _config->calver : "";
    }

    void TrackInGamePurchase(const Purchase& purchase) override;
    void TrackRevenue(const Revenue& revenue) override;
    void TrackSessionStart(double hardCurrency, const BigInt& softCurrency) override;
    void TrackRewardedGet(Text placement, EventPlacementType type) override;
    void OnSoftCurrencyReward(const BigInt& delta, const BigInt& total, Text placement) override;
    void GoNextCity(int current, Text next) override;
    void TrackLevelStep(Text levelSubName, int levelSub, Text group) override;
    void TrackItemLevel(Text name, int level, Text subtype, const definitions::Price& price) override;
    void RV_Proposal(Text sourceAds, const Place& place) override;
    void RV_Open(Text sourceAds, const Place& place, EventAdFormat format) override;
    void EventAdsStartShow(float deltaLoadAdTime, Text sourceAds, Text levelType, EventAdFormat format,
                           Text id) override;
    void EventAdsErrorShow(Text sourceAds, Text errorId, int errorCode, Text network,
                           EventAdFormat format) override;
    void EventAdsClick() override;
    void EventAdsSuccessShow(const SuccessfulAd& ad) override;
    void EventStartQuest(int levelIndex, int id, const quests::Quest& quest) override;
    void EventCompleteQuest(int levelIndex, int id, const quests::Quest& quest) override;
    void EventGetPrizeQuest(int levelIndex, int id, const quests::Quest& quest) override;
    void EventQuestAvailable(int questId, const quests::Quest& quest) override;
    void EventStartTutorial(int id) override;
    void EventCompleteTutorial(int id) override;
    void EventTutorial(int step) override;
    void EventStartBonusLevel(int levelId) override;
    void EventCompleteBonusLevel(int levelId, int lastQuest) override;
    void TrackThematicEventStart(Text eventName, int level) override;
    void TrackThematicEventFinish(const Place& place, float leaderboardPercent, Text levelId) override;
    void OnOfferClicked(const Offer& offer) override { TrackOffer(OfferStatus::Click, offer); }
    void OnOfferShow(const Offer& offer) override { TrackOffer(OfferStatus::Show, offer); }
    void OnOfferPurchased(const Offer& offer) override { TrackOffer(OfferStatus::Purch, offer); }
    void OnOfferGet(const Offer& offer) override { TrackOffer(OfferStatus::Get, offer); }

    PlatformSdkRoot& Root() { return _root; }

    Lifetime& life;

private:
    struct Money {  // the platform's names for it
        const char* name;
        const char* resourceType;
        const char* resourceName;
    };

    void ReportReceived(const Money& money, double delta, double total, const std::string& placement);
    void ReportSpent(const Money& money, double delta, double total);
    void ReportSpentOn(const std::string& item, EventCurrencyType type, const char* name, BigInt amount,
                       BigInt total);
    bool ReportQuest(QuestProgress progress, int id, int levelIndex, const quests::Quest& quest);
    void ReportLimitedTimeLevel(const char* status, const std::string& level);
    void ReportLimitedTimeProgress(EventValue quest, const std::string& level, const char* status);
    void TrackOffer(OfferStatus status, const Offer& offer);

    EventPlacementType PlacementType() const;
    std::string PlacementText() const;
    PlatformSdkRoot::AdPlacement PlacementOf(Text name, EventAdFormat format) const;

    const BuiltInConfig& _builtIn;
    const world::EcsWorlds& _worlds;
    economy::LevelsService& _levels;
    economy::FinanceNews& _finance;
    shop::OfferNews& _shop;
    services::IMediation& _ads;
    const Host& _host;
    PlatformSdkRoot _root;
    std::optional<Config> _config;
    std::optional<std::string> _lastCompletedQuest;  // its title
    bool _isLoadFinishTracked = false;
};

}  // namespace sdk
