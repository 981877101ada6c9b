#include "analytics/AnalyticsController.h"

#include "analytics/AnalyticsNames.h"
#include "analytics/AnalyticsTimerService.h"
#include "analytics/ISocialNetwork.h"
#include "analytics/PlayerProgress.h"
#include "definitions/Quests.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "economy/LevelsService.h"
#include "engine/core/BigInt.h"
#include "foundation/TimeCheatPrevention.h"
#include "quests/Quest.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>

using definitions::LevelType;

namespace analytics {

AnalyticsController::AnalyticsController(Lifetime& scopeLife, Every<Reporter> reporters,
                                         const world::EcsWorlds& worlds, const economy::LevelsService& levels,
                                         economy::IAdsController& ads, AnalyticsTimerService& time,
                                         const foundation::TimeCheatPrevention& trustedClock,
                                         Maybe<ISocialNetwork> socialNetwork, Preferences& preferences)
    : life(scopeLife),
      _reporters(reporters),
      _worlds(worlds),
      _levels(levels),
      _ads(ads),
      _time(time),
      _trustedClock(trustedClock),
      _socialNetwork(socialNetwork),
      _preferences(preferences),
      _showedAds(preferences, "AnalyticsService.showedAds", 0),
      _reportedLevels(preferences, "AnalyticsService.reportedLevels", {}),
      _reportedPayments(preferences, "AnalyticsService.reportedPayments", {}),
      _questSteps(preferences, "AnalyticsService.questSteps", {}) {}

void AnalyticsController::Initialize() {
    if (_socialNetwork && !_socialNetwork->IsInitialized()) {
        _socialNetwork->Initialize();
    }
    _time.minutePassed.Subscribe(
        life, [this](int minute, int session) { Tell<&Reporter::EventFirst60MTimer>(minute, session); });
    _time.dayPassed.Subscribe(life, [this](int day, int minutes, int sessions) {
        Tell<&Reporter::EventEach24HTimer>(day, minutes, sessions);
    });
    _time.Begin();
    LogInfo("[AnalyticsController] Initialized");
}

void AnalyticsController::TellEach(std::string_view operation, const Callback<void(Reporter&)>& tell) const {
    for (Reporter* reporter : _reporters) {
        try {
            tell(*reporter);
        } catch (...) {
            const Reporter& exact = *reporter;
            LogException(std::current_exception(), ShortNameOf(typeid(exact)) + "." + std::string(operation));
        }
    }
}

// Where the player is

const world::CurrentThematicEvent* AnalyticsController::Event() const {
    const world::GameWorld* game = _worlds.Game();
    return game && _levels.LevelType() == LevelType::ThematicEvent ? game->Try<world::CurrentThematicEvent>()
                                                                   : nullptr;
}

AnalyticsController::Reporter::Place AnalyticsController::Here() const {
    const world::CurrentThematicEvent* event = Event();
    if (!event) {
        return {.levelType = std::string(NameOf(_levels.LevelType())), .sessionId = _time.SessionNum()};
    }
    const auto* rank = _worlds.Game()->Try<world::ThematicEventsRank>();
    return {.levelType = event->modelId,
            .rank = rank ? rank->currentRank : 0,
            .questCount = world::ValueOf<world::ThematicEventCompletedQuests>(*_worlds.Game()),
            .sessionId = _time.SessionNum()};
}

definitions::EventPlacementType AnalyticsController::PlacementType() const {
    return _levels.CurrentPlacementType();
}

// The level and its buildings

void AnalyticsController::SetCurrentNumberLevel(int levelId) {
    _levelIndex = levelId;
    if (std::ranges::count(_reportedLevels.Get(), levelId) == 0) {
        _reportedLevels.Edit().push_back(levelId);
        _reportedLevels.Save();
        Tell<&Reporter::TrackNewLevel>(levelId);
    }
}

void AnalyticsController::TrackSessionStart() {
    if (!std::exchange(_isSessionStartTracked, true)) {
        Tell<&Reporter::TrackSessionStart>(world::ValueOf<world::HardCurrency>(*_worlds.Game()),
                                           world::ValueOf<world::SoftCurrency>(*_worlds.Game()));
    }
}

void AnalyticsController::OpenFarm(int buildingNumber) {
    Tell<&Reporter::OpenFarm>(_levelIndex, buildingNumber);
    ReportPlayerProgress();
}

void AnalyticsController::AutomateFarm(int buildingNumber) {
    Tell<&Reporter::AutomateFarm>(_levelIndex, buildingNumber);
    ReportPlayerProgress();
}

void AnalyticsController::EventCheckProgressByBuildings(int highestOpened) {
    constexpr int city = 2;
    constexpr int secondFarm = 3;
    if (_levelIndex == city && highestOpened >= secondFarm) {
        EventProgress(2);
    }
}

void AnalyticsController::ReportPlayerProgress(std::optional<int> questId) const {
    auto report = BuildingsForReport(*_worlds.Game());
    if (questId) {
        report.emplace_back("quest", std::to_string(*questId));
    }
    const world::CurrentThematicEvent* event = Event();
    if (event) {
        report.emplace_back("Level_LTE", std::to_string(Here().rank));
    }
    Tell<&Reporter::ReportPlayerProgress>(event ? event->modelId : std::to_string(_levelIndex), report);
}

void AnalyticsController::EventProgress(int milestone) const {
    LogInfo(fmt::format("EventProgress {}", milestone));
    Tell<&Reporter::EventProgress>(milestone);
}

// Quests and the tutorial

// Whenever a town is entered, the quests on its panel report their start again, and unclaimed ones their end.
bool AnalyticsController::IsNew(const std::string& questStep) {
    if (std::ranges::count(_questSteps.Get(), questStep) > 0) {
        return false;
    }
    _questSteps.Edit().push_back(questStep);
    _questSteps.Save();
    return true;
}

void AnalyticsController::EventStartQuest(const quests::Quest& quest) {
    const int id = quest.Model().id;
    if (IsNew(GetQuestId(_levelIndex, id) + " Start")) {
        LogInfo("Analytics event: QuestStart " + GetQuestId(_levelIndex, id));
        Tell<&Reporter::EventStartQuest>(_levelIndex, id, quest);
    }
}

void AnalyticsController::EventCompleteQuest(const quests::Quest& quest) {
    const int id = quest.Model().id;
    if (!IsNew(GetQuestId(_levelIndex, id) + " Complete")) {
        return;
    }
    LogInfo("Analytics event: QuestComplete " + GetQuestId(_levelIndex, id));
    Tell<&Reporter::EventCompleteQuest>(_levelIndex, id, quest);
    if (const auto milestone = MilestoneOfQuest(_levelIndex, id)) {
        EventProgress(*milestone);
    }
}

void AnalyticsController::EventGetPrizeQuest(const quests::Quest& quest) {
    const int id = quest.Model().id;
    LogInfo(fmt::format("Analytics event: QuestGetPrize {} {}", GetQuestId(_levelIndex, id), Here().rank));
    Tell<&Reporter::EventGetPrizeQuest>(_levelIndex, id, quest);
    ForgetSteps([over = GetQuestId(_levelIndex, id)](const auto& step) { return step.starts_with(over); });
    ReportPlayerProgress(id);
}

void AnalyticsController::ForgetQuestsOf(int levelId) {
    ForgetSteps(
        [there = fmt::format("{:03}_", levelId)](const auto& step) { return step.starts_with(there); });
}

void AnalyticsController::ForgetSteps(const Callback<bool(const std::string&)>& isOver) {
    std::erase_if(_questSteps.Edit(), [&isOver](const std::string& step) { return isOver(step); });
    _questSteps.Save();
}

void AnalyticsController::EventStartTutorial(int step) {
    constexpr const char* known = "AnalyticsController.StartFirstLevel";
    if (_preferences.Int(known) == 0 && _levels.LevelId() <= 0) {
        _preferences.Set(known, 1);
        _preferences.Save();
        const definitions::LevelModel* first = _levels.GetLevelById(1);
        Tell<&Reporter::GoNextCity>(1, first ? first->levelNameTerm : "");
    }
    Tell<&Reporter::EventStartTutorial>(step);
}

void AnalyticsController::EventCompleteTutorial(int step) {
    constexpr const char* known = "tutorial_finish";
    if (!_preferences.Has(known)) {
        _preferences.Set(known, 1);
        _preferences.Save();
        Tell<&Reporter::EventCompleteTutorial>(step);
    }
    EventProgress(0);
}

void AnalyticsController::TutorialStep(int step) {
    LogInfo(fmt::format("EventExtendedTutorial {}", step));
    Tell<&Reporter::EventExtendedTutorial>(step);
    Tell<&Reporter::EventTutorial>(step);
}

// Money

// Each purchase with real money counts once. The store reports it until it is confirmed, even in later runs.
void AnalyticsController::ResultInAppPurchase(const economy::ResultPurchase& result) {
    if (!result.IsSuccess() || result.isRestored || result.payment.isSandbox ||
        std::ranges::count(_reportedPayments.Get(), result.transactionId) > 0) {
        return;
    }
    _reportedPayments.Edit().push_back(result.transactionId);
    _reportedPayments.Save();
    Tell<&Reporter::TrackRevenue>(Reporter::Revenue{.amount = result.payment.amount,
                                                    .currency = result.payment.currency,
                                                    .transactionId = result.transactionId,
                                                    .productId = result.productId,
                                                    .playerLevel = _levels.LevelId(),
                                                    .isValid = true,
                                                    .levelType = _levels.LevelType(),
                                                    .place = Here(),
                                                    .receipt = result.payment.receipt});
}

void AnalyticsController::OnRewardedGet(bool noAds, Text placement) {
    if (noAds) {
        Tell<&Reporter::TrackRewardedGet>(placement, PlacementType());
    }
}

void AnalyticsController::WelcomeBackOnSoftCurrencyReward(Text placement, const BigInt& delta) {
    const world::GameWorld& game = *_worlds.Game();
    Tell<&Reporter::OnSoftCurrencyReward>(delta, world::ValueOf<world::SoftCurrency>(game), placement);
    OnRewardedGet(game.Has<world::NoAdsPurchased>(), placement);
}

// A purchase of cards counts either for an event or for the campaign.
void AnalyticsController::OnCardsBought(const definitions::Price& price,
                                        const definitions::ManagersCardReward& cards) {
    const bool isLimited = PlacementType() == definitions::EventPlacementType::LimitedTimeEvent;
    Tell<&Reporter::TrackInGamePurchase>(
        Reporter::Purchase{.price = price,
                           .reward = std::make_shared<definitions::ManagersCardReward>(cards),
                           .paramName = "Cards " + cards.managerId,
                           .levelType = isLimited ? LevelType::ThematicEvent : LevelType::Campaign,
                           .levelTypeName = isLimited ? "LTE" : "Campaign"});
}

void AnalyticsController::TrackOfferGet(const shop::IShopCatalogue& shop) {
    if (std::exchange(_isOfferGetTracked, true)) {
        return;
    }
    for (const definitions::ShopItemModel* item : shop.ShopItems()) {
        if (item->viewFilter && shop::IsAvailable(*item, *_worlds.Game())) {
            Tell<&Reporter::OnOfferGet>(Reporter::Offer{.offerId = std::to_string(item->id),
                                                        .productId = item->ProductId(),
                                                        .placement = item->categoryId,
                                                        .placementType = PlacementType(),
                                                        .content = item->reward->ToString()});
        }
    }
}

AnalyticsController::Reporter::Offer AnalyticsController::About(const shop::OfferNews::Offer& offer) const {
    return {.offerId = offer.offerId,
            .productId = offer.productId,
            .placement = std::string(NameOf(offer.placement)),
            .placementType = PlacementType(),
            .content = offer.reward};
}

void AnalyticsController::OnOfferClicked(const shop::OfferNews::Offer& offer) {
    Tell<&Reporter::OnOfferClicked>(About(offer));
}

void AnalyticsController::OnOfferShow(const shop::OfferNews::Offer& offer) {
    Tell<&Reporter::OnOfferShow>(About(offer));
    TrackOfferShow(offer, false);
}

// Only packs are reported with the place where the player met them.
void AnalyticsController::OnOfferPurchased(const shop::OfferNews::Offer& offer) {
    using Window = shop::OfferNews::Window;
    Reporter::Offer sold = About(offer);
    if (offer.window != Window::Pack) {
        sold.placement = offer.window == Window::Popup ? "PopupOffer" : "NoAdsOffer";
        sold.placementType = definitions::EventPlacementType::Main;
    }
    Tell<&Reporter::OnOfferPurchased>(sold);
    if (offer.window != Window::Strip) {
        TrackOfferShow(offer, true);
    }
}

void AnalyticsController::TrackOfferShow(const shop::OfferNews::Offer& offer, bool isPurchased) const {
    Tell<&Reporter::TrackOfferShow>(
        Reporter::ShownOffer{.offerId = offer.offerId + offer.variant,
                             .purchaseId = isPurchased ? offer.productId : "",
                             .status = isPurchased ? "purch" : "show",
                             .placement = std::string(NameOf(offer.placement)),
                             .purchaseTimerMs = isPurchased ? offer.secondsLeft * 1000L : 0,
                             .place = Here(),
                             .customData = ""});
}

// Advertising

void AnalyticsController::RV_Proposal(Text sourceId) {
    LogInfo((Event() ? "ThematicEvent_RV_Proposal " : "RV_Proposal ") + sourceId);
    Tell<&Reporter::RV_Proposal>(sourceId, Here());
}

void AnalyticsController::RV_Open(Text sourceId, economy::EventAdFormat format) {
    LogInfo((Event() ? "Thematic Event RV_Open " : "RV_Open ") + sourceId);
    Tell<&Reporter::RV_Open>(sourceId, Here(), format);
}

void AnalyticsController::CountShowedAds(int showedAds) {
    if (_showedAds.Get() >= showedAds) {
        return;
    }
    const auto* start = _worlds.Game()->Try<world::GameStartTime>();
    const bool isKnown = start && start->value.ticks > 0;
    Tell<&Reporter::CountShowedAds>(
        showedAds, isKnown ? std::optional(_trustedClock.GetDateTimeUTC() - start->value) : std::nullopt);
    _showedAds.Set(showedAds);
}

void AnalyticsController::EventAdsChangeAvailableShow(bool isAvailable) {
    if (isAvailable && !_isAvailableAd) {
        _deltaLoadAdTime = std::exchange(_waitsForAd, 0.f);
        LogInfo(fmt::format("Delta time load video is {}", _deltaLoadAdTime));
    }
    _isAvailableAd = isAvailable;
}

void AnalyticsController::OnTick(float seconds) {
    if (!_isAvailableAd) {
        _waitsForAd += seconds;
    }
}

void AnalyticsController::EventAdsStartShow(const economy::AdStart& ad) {
    Tell<&Reporter::EventAdsStartShow>(std::exchange(_deltaLoadAdTime, 0.f), ad.placeId, Here().levelType,
                                       ad.format, ad.adId);
    LogInfo("Start ads: " + ad.placeId);
}

void AnalyticsController::EventAdsSuccessShow(const economy::AdSuccess& ad) {
    Tell<&Reporter::EventAdsSuccessShow>(Reporter::SuccessfulAd{.sourceAds = ad.paid.placeId,
                                                                .network = ad.paid.network,
                                                                .revenue = ad.paid.revenue,
                                                                .currency = ad.paid.currency,
                                                                .adsId = ad.adUnitId,
                                                                .playerLevel = _levels.LevelId(),
                                                                .place = Here(),
                                                                .format = ad.format,
                                                                .adPlatformId = ad.adId});
    LogInfo((Event() ? "Event Success ads: " : "Success ads: ") + ad.paid.placeId);
}

// The shelter

void AnalyticsController::MiniGameTracking(Text userLevel, Text timeTotal, Text waveTotal, Text timeOrigin) {
    Tell<&Reporter::MiniGameTracking>(userLevel, timeTotal, waveTotal, timeOrigin);
}

void AnalyticsController::TrackingStartAds(Text placement) {
    _ads.SetPlaceId(placement);
    Tell<&Reporter::StartAdsTracking>(placement);
}

void AnalyticsController::TrackingFinishAds(Text placement, Text click) {
    Tell<&Reporter::FinishAdsTracking>(placement, click);
}

}  // namespace analytics

template<>
Type Describe<analytics::AnalyticsController>() {
    using namespace analytics;
    return Class<AnalyticsController>("Analytics.AnalyticsController")
        .Is<tutorial::IStatistics, shelter::IShelterAnalytics>()
        .Needs<Lifetime, Every<AnalyticsController::Reporter>, world::EcsWorlds, economy::LevelsService,
               economy::IAdsController, AnalyticsTimerService, foundation::TimeCheatPrevention,
               Maybe<ISocialNetwork>, Preferences>();
}
