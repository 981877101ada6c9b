#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticsController.h"
#include "definitions/Quests.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/FinanceNews.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "events/EventNews.h"
#include "gameevents/GameEventNews.h"
#include "gameevents/GameEventState.h"
#include "quests/ILevelQuests.h"
#include "quests/Quest.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelCompleteMediator.h"
#include "towns/ChangeLevelController.h"
#include "towns/DetailedBonusLevelsMediator.h"
#include "tutorial/TutorialController.h"
#include "welcome/WelcomeBackController.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"

#include <algorithm>

using namespace world;

namespace analytics {

namespace {

using Analytics = AnalyticsController;
using Reporter = AnalyticsController::Reporter;
using Text = const std::string&;

void FollowTowns(Lifetime& level, Analytics& analytics, const economy::LevelsService& levels,
                 towns::ChangeLevelController& ways, towns::DetailedBonusLevelsMediator& bonusLevels,
                 towns::BonusLevelCompleteMediator& completeBonusLevels, events::EventNews& events) {
    analytics.SetCurrentNumberLevel(levels.LevelId());
    if (levels.LevelType() == definitions::LevelType::Campaign) {
        ways.beforeGoNextLevel.Subscribe(
            level, [&analytics](int id, Text city) { analytics.Tell<&Reporter::GoNextCity>(id, city); });
    }
    bonusLevels.startBonusLevel.Subscribe(
        level, [&analytics](int id) { analytics.Tell<&Reporter::EventStartBonusLevel>(id); });
    completeBonusLevels.completeBonusLevel.Subscribe(level, [&analytics](int id, int lastQuest) {
        analytics.Tell<&Reporter::EventCompleteBonusLevel>(id, lastQuest);
    });
    events.started.Subscribe(level, [&analytics](Text event, int town) {
        analytics.Tell<&Reporter::TrackThematicEventStart>(event, town);
    });
    events.finished.Subscribe(level, [&analytics](const events::EventNews::Finish& event) {
        const Reporter::Place place{event.modelId, event.rank, event.completedQuests,
                                    analytics.Here().sessionId};
        analytics.Tell<&Reporter::TrackThematicEventFinish>(place, event.leaderboardPercent, event.modelId);
    });
}

void FollowQuests(Lifetime& level, Analytics& analytics, quests::ILevelQuests& quests) {
    using quests::Quest;
    quests.questAvailable.Subscribe(level, [&analytics](const Quest& quest) {
        analytics.Tell<&Reporter::EventQuestAvailable>(quest.Model().id, quest);
    });
    quests.questStarted.Subscribe(level,
                                  [&analytics](const Quest& quest) { analytics.EventStartQuest(quest); });
    quests.questCompleted.Subscribe(
        level, [&analytics](const Quest& quest) { analytics.EventCompleteQuest(quest); });
    quests.prizeTaken.Subscribe(level,
                                [&analytics](const Quest& quest) { analytics.EventGetPrizeQuest(quest); });
    quests.rankProgressed.Subscribe(level, [&analytics](Text event, int rank) {
        analytics.Tell<&Reporter::TrackThematicEventProgressRank>(event, rank, analytics.Here().sessionId);
    });
}

void FollowTutorial(Lifetime& level, Analytics& analytics, tutorial::TutorialController& tutorial) {
    tutorial.startStep.Subscribe(level, [&analytics](int step) { analytics.EventStartTutorial(step); });
    tutorial.completeStep.Subscribe(level, [&analytics, &tutorial](int step) {
        if (tutorial.IsPassed()) {
            analytics.EventCompleteTutorial(step);
        }
    });
}

void FollowVideos(Lifetime& level, Analytics& analytics, economy::IAdsController& ads, GameWorld& game) {
    ads.adsStart.Subscribe(level,
                           [&analytics](const economy::AdStart& ad) { analytics.EventAdsStartShow(ad); });
    ads.adsSuccess.Subscribe(
        level, [&analytics](const economy::AdSuccess& ad) { analytics.EventAdsSuccessShow(ad); });
    ads.adsFailed.Subscribe(level, [&analytics](const economy::AdFailure& ad) {
        analytics.Tell<&Reporter::EventAdsErrorShow>(ad.placeId, ad.errorId, ad.errorCode, ad.network,
                                                     ad.format);
    });
    ads.adRevenuePaid.Subscribe(level, [&analytics](const economy::AdRevenue& paid) {
        analytics.Tell<&Reporter::EventAdsRevenuePaid>(paid.network, paid.revenue, paid.currency);
    });
    ads.adsClicked.Subscribe(
        level, [&analytics](sdk::EventAdFormat) { analytics.Tell<&Reporter::EventAdsClick>(); });
    ads.adsTimeout.Subscribe(
        level, [&analytics](float seconds) { analytics.Tell<&Reporter::EventNoAdsTimeout>(seconds); });
    ads.rewardedVideoStateChanged.Subscribe(
        level, [&analytics](bool isAvailable) { analytics.EventAdsChangeAvailableShow(isAvailable); });
    game.Select<CountShowedAds>().updated.Subscribe(level, [&analytics](const Change& change) {
        analytics.CountShowedAds(change.After<CountShowedAds>()->value);
    });
}

// Their windows ask the player to watch a video.
void FollowGameEvents(Lifetime& level, Analytics& analytics, states::GameStateMachine& screens,
                      const economy::LevelsService& levels, gameevents::GameEventNews& events) {
    screens.afterStateChanged.Subscribe(level, [&analytics, &levels](shell::IState*, shell::IState* to) {
        const auto* event = dynamic_cast<const gameevents::GameEventState*>(to);
        const std::string video = event ? event->AdsId() : "";
        if (!video.empty()) {
            analytics.Tell<&Reporter::EventAdsProposal>(video, "", std::to_string(levels.LevelId()),
                                                        analytics.PlacementType());
        }
    });
    events.created.Subscribe(level, [&analytics](Text video) {
        analytics.Tell<&Reporter::EventSpecialEventOut>(video);
        analytics.RV_Proposal(video);
    });
    events.softCurrencyReward.Subscribe(
        level, [&analytics](const BigInt& coins, const BigInt& total, Text reward) {
            analytics.Tell<&Reporter::OnSoftCurrencyReward>(coins, total, reward);
        });
}

void FollowOffers(Lifetime& level, Analytics& analytics, shop::OfferNews& offers) {
    using Offer = shop::OfferNews::Offer;
    offers.shown.Subscribe(level, [&analytics](const Offer& offer) { analytics.OnOfferShow(offer); });
    offers.clicked.Subscribe(level, [&analytics](const Offer& offer) { analytics.OnOfferClicked(offer); });
    offers.purchased.Subscribe(level,
                               [&analytics](const Offer& offer) { analytics.OnOfferPurchased(offer); });
}

void FollowMoney(Lifetime& level, Analytics& analytics, economy::IInappController& store,
                 economy::IPurchaseTracker& purchases, economy::FinanceNews& finance,
                 welcome::WelcomeBackController& welcome, EcsWorlds& worlds) {
    store.resultPurchase.Subscribe(level, [&analytics](const economy::ResultPurchase& result) {
        analytics.ResultInAppPurchase(result);
    });
    purchases.succeedPurchase.Subscribe(level, [&analytics](const economy::SucceedPurchase& bought) {
        analytics.Tell<&Reporter::TrackInGamePurchase>(Reporter::Purchase{
            bought.price, bought.reward, bought.analyticsParamName, bought.levelType, bought.levelTypeName});
    });
    finance.idleTimeReward.Subscribe(
        level, [&analytics](const BigInt& coins, const BigInt& total, Text reward) {
            analytics.Tell<&Reporter::OnSoftCurrencyReward>(coins, total, reward);
        });
    welcome.rewardGet.Subscribe(level, [&analytics](Text placement, const BigInt& coins) {
        analytics.WelcomeBackOnSoftCurrencyReward(placement, coins);
    });
    worlds.news.rewardGet.Subscribe(
        level, [&analytics](bool noAds, Text placement) { analytics.OnRewardedGet(noAds, placement); });
}

void FollowUpgrades(Lifetime& level, Analytics& analytics, economy::BuildingsUpgradeController& buildings,
                    economy::FinanceNews& finance) {
    buildings.stepReached.Subscribe(level, [&analytics](const economy::BuildingUpgraded& step) {
        const std::string id = step.building.Get<BuildingModel>().model->id;
        analytics.Tell<&Reporter::TrackItemLevel>(id, step.level, "Buildings", step.price);
        analytics.Tell<&Reporter::TrackLevelStep>(id, step.level, "Buildings");
    });
    finance.managerUpgraded.Subscribe(
        level, [&analytics](Text manager, int reached, Text kind, const definitions::Price& price) {
            analytics.Tell<&Reporter::TrackItemLevel>(manager, reached, kind, price);
        });
}

void FollowBuildings(Lifetime& level, Analytics& analytics, GameWorld& game) {
    Group& opened = game.Select(All<BuildingNumber, Opened>());
    opened.added.Subscribe(level, [&analytics, &opened](const Change& change) {
        analytics.OpenFarm(change.entity.Get<BuildingNumber>().value);
        int highest = 0;
        for (const Entity building : opened) {
            highest = std::max(highest, building.Get<BuildingNumber>().value);
        }
        analytics.EventCheckProgressByBuildings(highest);
    });
    game.Select(All<BuildingNumber, Opened, Automation>())
        .added.Subscribe(level, [&analytics](const Change& change) {
            analytics.AutomateFarm(change.entity.Get<BuildingNumber>().value);
        });
}

// Calls a function with what it takes of the level.
template<auto function>
void With(Scope& scope) {
    CallWith(scope, function);
}
constexpr void (*followers[])(Scope&) = {
    With<FollowTowns>,      With<FollowQuests>, With<FollowTutorial>, With<FollowVideos>,
    With<FollowGameEvents>, With<FollowOffers>, With<FollowMoney>,    With<FollowUpgrades>,
};

}  // namespace

void AnalyticsManager::OnInitialise() {
    for (const auto follow : followers) {
        follow(_scope);
    }
}

void AnalyticsManager::InitializeAfterDeserialize() { CallWith(_scope, FollowBuildings); }

}  // namespace analytics

template<>
Type Describe<analytics::AnalyticsManager>() {
    return Class<analytics::AnalyticsManager>("Analytics.AnalyticsManager").Needs<Scope>();
}
