#include "analytics/AnalyticsManager.h"

#include "analytics/AnalyticsController.h"
#include "definitions/Quests.h"
#include "definitions/Rewards.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/FinanceNews.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "events/EventNews.h"
#include "gameevents/GameEventNews.h"
#include "gameevents/GameEventState.h"
#include "notices/MissingCards.h"
#include "quests/ILevelQuests.h"
#include "quests/Quest.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelCompleteMediator.h"
#include "towns/BonusLevelJourney.h"
#include "towns/ChangeLevelController.h"
#include "tutorial/TutorialController.h"
#include "welcome/WelcomeBackController.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <fmt/format.h>

using namespace world;

namespace analytics {

namespace {

using Analytics = AnalyticsController;
using Reporter = AnalyticsController::Reporter;
using Text = const std::string&;

// A handler that passes an event on as it is: to every reporter, or to a rule of the controller.
template<auto operation>
auto Tell(const Analytics& analytics) {
    return [&analytics](const auto&... event) { analytics.Tell<operation>(event...); };
}
template<auto rule>
auto Apply(Analytics& analytics) {
    return [&analytics](const auto&... event) { (analytics.*rule)(event...); };
}

void FollowTowns(Lifetime& level, Analytics& analytics, const economy::LevelsService& levels,
                 towns::ChangeLevelController& ways, towns::BonusLevelJourney& bonusLevels,
                 towns::BonusLevelCompleteMediator& completeBonusLevels, events::EventNews& events) {
    analytics.SetCurrentNumberLevel(levels.LevelId());
    if (levels.LevelType() == definitions::LevelType::Campaign) {
        ways.beforeGoNextLevel.Subscribe(level, Tell<&Reporter::GoNextCity>(analytics));
    }
    bonusLevels.started.Subscribe(level, [&analytics](int levelId) {
        analytics.Tell<&Reporter::EventStartBonusLevel>(levelId);
        analytics.ForgetQuestsOf(levelId);
    });
    completeBonusLevels.completeBonusLevel.Subscribe(level,
                                                     Tell<&Reporter::EventCompleteBonusLevel>(analytics));
    events.started.Subscribe(level, Tell<&Reporter::TrackThematicEventStart>(analytics));
    events.finished.Subscribe(level, [&analytics](const events::EventNews::Finish& event) {
        const Reporter::Place place{event.modelId, event.rank, event.completedQuests,
                                    analytics.Here().sessionId};
        analytics.Tell<&Reporter::TrackThematicEventFinish>(place, event.leaderboardPercent, event.modelId);
        analytics.ForgetQuestsOf(event.levelId);
    });
}

void FollowQuests(Lifetime& level, Analytics& analytics, quests::ILevelQuests& quests) {
    quests.questAvailable.Subscribe(level, [&analytics](const quests::Quest& quest) {
        analytics.Tell<&Reporter::EventQuestAvailable>(quest.Model().id, quest);
    });
    quests.questStarted.Subscribe(level, Apply<&Analytics::EventStartQuest>(analytics));
    quests.questCompleted.Subscribe(level, Apply<&Analytics::EventCompleteQuest>(analytics));
    quests.prizeTaken.Subscribe(level, Apply<&Analytics::EventGetPrizeQuest>(analytics));
    quests.rankProgressed.Subscribe(level, [&analytics](Text event, int rank) {
        analytics.Tell<&Reporter::TrackThematicEventProgressRank>(event, rank, analytics.Here().sessionId);
    });
}

void FollowTutorial(Lifetime& level, Analytics& analytics, tutorial::TutorialController& tutorial) {
    tutorial.startStep.Subscribe(level, Apply<&Analytics::EventStartTutorial>(analytics));
    tutorial.completeStep.Subscribe(level, [&analytics, &tutorial](int step) {
        if (tutorial.IsPassed()) {
            analytics.EventCompleteTutorial(step);
        }
    });
}

void FollowVideos(Lifetime& level, Analytics& analytics, economy::IAdsController& ads, GameWorld& game) {
    ads.adsStart.Subscribe(level, Apply<&Analytics::EventAdsStartShow>(analytics));
    ads.adsSuccess.Subscribe(level, Apply<&Analytics::EventAdsSuccessShow>(analytics));
    ads.adsFailed.Subscribe(level, [&analytics](const economy::AdFailure& ad) {
        analytics.Tell<&Reporter::EventAdsErrorShow>(ad.placeId, ad.errorId, ad.errorCode, ad.network,
                                                     ad.format);
    });
    ads.adRevenuePaid.Subscribe(level, [&analytics](const economy::AdRevenue& paid) {
        analytics.Tell<&Reporter::EventAdsRevenuePaid>(paid.network, paid.revenue, paid.currency);
        LogInfo("Event AdRevenuePaid: " + paid.placeId);
    });
    ads.adsClicked.Subscribe(
        level, [&analytics](economy::EventAdFormat) { analytics.Tell<&Reporter::EventAdsClick>(); });
    ads.adsTimeout.Subscribe(level, [&analytics](float seconds) {
        LogInfo(fmt::format("EventNoAdsTimeout - {:.2f} timeout and no ads found!", seconds));
        analytics.Tell<&Reporter::EventNoAdsTimeout>(seconds);
    });
    ads.rewardedVideoStateChanged.Subscribe(level, Apply<&Analytics::EventAdsChangeAvailableShow>(analytics));
    game.Select<CountShowedAds>().updated.Subscribe(level, [&analytics](const Change& change) {
        analytics.CountShowedAds(change.After<CountShowedAds>()->value);
    });
}

// The windows of game events ask the player to watch a video.
void FollowGameEvents(Lifetime& level, Analytics& analytics, states::GameStateMachine& screens,
                      const economy::LevelsService& levels, gameevents::GameEventNews& events) {
    screens.afterStateChanged.Subscribe(level, [&analytics, &levels](shell::IState*, shell::IState* to) {
        const auto* event = dynamic_cast<const gameevents::GameEventState*>(to);
        const std::string video = event ? event->AdsId() : "";
        if (!video.empty()) {
            analytics.Tell<&Reporter::EventAdsProposal>(video, "", std::to_string(levels.LevelId()),
                                                        analytics.PlacementType());
            LogInfo("Proposal ads: " + video);
        }
    });
    events.created.Subscribe(level, [&analytics](Text video) {
        LogInfo("EventSpecialEventOut " + video);
        analytics.Tell<&Reporter::EventSpecialEventOut>(video);
        analytics.RV_Proposal(video);
    });
    events.softCurrencyReward.Subscribe(level, Tell<&Reporter::OnSoftCurrencyReward>(analytics));
}

void FollowOffers(Lifetime& level, Analytics& analytics, shop::OfferNews& offers) {
    offers.shown.Subscribe(level, Apply<&Analytics::OnOfferShow>(analytics));
    offers.clicked.Subscribe(level, Apply<&Analytics::OnOfferClicked>(analytics));
    offers.purchased.Subscribe(level, Apply<&Analytics::OnOfferPurchased>(analytics));
}

void FollowPurchases(Lifetime& level, Analytics& analytics, economy::IInappController& store,
                     economy::IPurchaseTracker& purchases, notices::MissingCards& missingCards) {
    store.resultPurchase.Subscribe(level, Apply<&Analytics::ResultInAppPurchase>(analytics));
    purchases.succeedPurchase.Subscribe(level, [&analytics](const economy::SucceedPurchase& bought) {
        analytics.Tell<&Reporter::TrackInGamePurchase>(Reporter::Purchase{
            bought.price, bought.reward, bought.analyticsParamName, bought.levelType, bought.levelTypeName});
    });
    missingCards.bought.Subscribe(level, Apply<&Analytics::OnCardsBought>(analytics));
}

void FollowRewards(Lifetime& level, Analytics& analytics, economy::FinanceNews& finance,
                   welcome::WelcomeBackController& welcome, EcsWorlds& worlds) {
    finance.idleTimeReward.Subscribe(level, Tell<&Reporter::OnSoftCurrencyReward>(analytics));
    welcome.rewardGet.Subscribe(level, Apply<&Analytics::WelcomeBackOnSoftCurrencyReward>(analytics));
    worlds.news.rewardGet.Subscribe(level, Apply<&Analytics::OnRewardedGet>(analytics));
}

void FollowUpgrades(Lifetime& level, Analytics& analytics, economy::BuildingsUpgradeController& buildings,
                    economy::FinanceNews& finance) {
    buildings.stepReached.Subscribe(level, [&analytics](const economy::BuildingUpgraded& step) {
        const std::string id = step.building.Get<BuildingDefinition>().model->id;
        analytics.Tell<&Reporter::TrackItemLevel>(id, step.level, "Buildings", step.price);
        analytics.Tell<&Reporter::TrackLevelStep>(id, step.level, "Buildings");
    });
    finance.managerUpgraded.Subscribe(level, Tell<&Reporter::TrackItemLevel>(analytics));
}

void FollowBuildings(Lifetime& level, Analytics& analytics, GameWorld& game) {
    Group& opened = game.Select(All<BuildingNumber, Opened>());
    opened.added.Subscribe(level, [&analytics, &opened](const Change& change) {
        analytics.OpenFarm(change.entity.Get<BuildingNumber>().value);
        analytics.EventCheckProgressByBuildings(GetHighestNumber(opened));
    });
    Group& automated = game.Select(All<BuildingNumber, Opened, Automation>());
    automated.added.Subscribe(level, [&analytics](const Change& change) {
        analytics.AutomateFarm(change.entity.Get<BuildingNumber>().value);
    });
}

// Calls a function with the parts of the level that it takes.
template<auto function>
void With(Scope& scope) {
    CallWith(scope, function);
}
constexpr void (*followers[])(Scope&) = {
    With<FollowTowns>,     With<FollowQuests>,     With<FollowTutorial>,
    With<FollowVideos>,    With<FollowGameEvents>, With<FollowOffers>,
    With<FollowPurchases>, With<FollowRewards>,    With<FollowUpgrades>,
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
