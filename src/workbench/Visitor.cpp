#include "workbench/Visitor.h"

#include "definitions/Levels.h"
#include "economy/CollectionController.h"
#include "economy/LevelsService.h"
#include "engine/stage/Button.h"
#include "events/EnterSimpleRatingEventGameState.h"
#include "managers/NewAnimalGameState.h"
#include "notices/RewardNoticeController.h"
#include "quests/GlobalQuestController.h"
#include "quests/QuestRecord.h"
#include "shop/Entries.h"
#include "shop/ShopGameState.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelsController.h"
#include "towns/CampaignService.h"
#include "towns/DetailedBonusLevelsGameState.h"
#include "world/Collections.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace workbench {

using definitions::LevelType;

namespace {

constexpr double longestExcursion = 300;  // seconds that the player visits a side town
constexpr double boredom = 60;            // seconds without a purchase, then the simulated player leaves
constexpr double longVisit = 900;         // seconds of a visit that also has time for side towns
constexpr double looksAround = 120;       // seconds before the player looks around; purchases come first
constexpr int patience = 6;               // looks at a window without an answer, before going back

// What the player taps in a window: the first of these that can be tapped.
struct Answer {
    const char* button;
    bool isForVideo = false;
    const char* unless = nullptr;  // this is on the screen
};
constexpr Answer answers[] = {
    {"laterBtn"},
    {"Chest/openChestButton"},
    {"Chest/collectButton"},
    {"NoticeReward/button"},
    {"WelcomeBack/anotherPrice"},  // for gems, if there are enough
    {"WelcomeBack/video", true},
    {"WelcomeBack/closeBtn"},
    {"DailyBonus/claimButton"},
    {"CompleteCampaign/nextCityBtn"},
    {"BonusLevelComplete/claimButton"},
    {"FinalRewardSimpleRatingEvent/claimButton"},
    {"ExitSimpleRatingEvent/exitButton"},
    {"RankSimpleRatingEvent/close"},
    {"tutorial/bubble"},
    {"IncomeBoost/adButton", true, "IncomeBoost/maxIncomeGO"},
    {"IncomeBoost/close"},
};

}  // namespace

void Visitor::Play(double seconds) {
    const double away = std::min(seconds / 3, longestExcursion);
    _leaves = seconds - 2 * away;
    _returns = seconds - away;
    _hasTime = seconds >= longVisit;
    while (_now < seconds) {
        const double pause = _isBusy ? .5 : 1;  // windows take less thought than purchases
        if (_isBusy) {
            _run.Play(pause);
        } else {
            _run.PlayQuietly(pause);
        }
        _now += pause;
        if (_run.HasLevel() && _run.Get<economy::LevelsService>().LevelLoadCompleted()) {
            _notes.secondsInTown[_run.Get<economy::LevelsService>().LevelId()] += pause;
            _notes.hasFinished |= HasFinished();
            CountFlights();
            Act();
        }
    }
    _notes.longestWait = std::max(_notes.longestWait, _wait);
}

// One thing at a time.
void Visitor::Act() {
    _isBusy = AnswerWindows() || TakeFreeChest() || OpenIncomeBoost() || GoOnToNextTown() ||
              TakePrizeOfEvent() || GoOnExcursion() || ReturnFromExcursion() || CollectQuests() ||
              AssembleCollections();
    if (!_isBusy) {
        Shop();
    }
}

void Visitor::CountFlights() {
    const bool isFlying = _run.Get<states::GameStateMachine>().IsActive<managers::NewAnimalGameState>();
    _notes.flights += isFlying && !_isFlying;
    _isFlying = isFlying;
}

bool Visitor::AnswerWindows() {
    const bool isAsked = _run.engine.stage.backStops > 0;
    if (!isAsked && _run.Get<notices::RewardNoticeController>().IsFarmQuiet()) {
        _puzzled = 0;
        return false;
    }
    if (Sees("TestVideo")) {
        return true;
    }
    for (const Answer& answer : answers) {
        const bool isWanted =
            (!answer.isForVideo || _habit.watchesVideos) && !(answer.unless && Sees(answer.unless));
        if (isWanted && Tap(answer.button)) {
            _puzzled = 0;
            return true;
        }
    }
    if (++_puzzled > patience) {
        _puzzled = 0;
        _run.engine.loop.back.Raise();
    }
    return true;
}

bool Visitor::TakeFreeChest() {
    if (!_habit.watchesVideos || _now < looksAround || !shop::FreeChestReady(_run.Game())) {
        return false;
    }
    _run.Get<states::GameStateMachine>().Enter<shop::ShopGameState>();
    _run.Play(1);
    return Tap("ShopChestItem/btn");
}

// Once in a visit. There the player watches videos as long as they make the boost stronger.
bool Visitor::OpenIncomeBoost() {
    if (!_habit.watchesVideos || _hasBoosted || _now < looksAround) {
        return false;
    }
    _hasBoosted = Tap("incomeBoostBtn");
    return _hasBoosted;
}

// Also leads home from a finished side town.
bool Visitor::GoOnToNextTown() {
    return _run.Game().Has<world::AvailableGoToNextCity>() && !HasFinished() && Tap("nextTownButton");
}

bool Visitor::GoOnExcursion() {
    const bool isTime =
        !_wasAway && _now > _leaves && _run.Get<economy::LevelsService>().LevelType() == LevelType::Campaign;
    const int town = isTime ? TownToLookIn() : 0;
    if (town == 0) {
        return false;
    }
    _wasAway = true;
    auto& screens = _run.Get<states::GameStateMachine>();
    const bool isEvent = _run.Game().Get<world::CurrentThematicEvent>().levelId == town;
    if (isEvent) {
        screens.Enter<events::EnterSimpleRatingEventGameState>();
    } else {
        screens.Enter<towns::DetailedBonusLevelsGameState>(town);
    }
    _run.Play(1);
    return Tap(isEvent ? "EnterSimpleRatingEvent/startButton" : "DetailedBonusLevels/button");
}

bool Visitor::TakePrizeOfEvent() {
    return _run.Game().Get<world::CurrentThematicEvent>().state == world::ThematicEventStateType::Finished &&
           Tap("thematicEvent/button");
}

int Visitor::TownToLookIn() {
    const auto& event = _run.Game().Get<world::CurrentThematicEvent>();
    const int town = world::ValueOf<world::LevelId>(_run.Game());
    if (event.state == world::ThematicEventStateType::Started &&
        town >= world::ValueOf<world::RequiredLevelThematicEvent>(_run.Game())) {
        return event.levelId;
    }
    return _hasTime ? SideTown() : 0;
}

// The side town already begun, or else the latest that doesn't rest: it gives the most.
int Visitor::SideTown() {
    const auto& sideTowns = _run.Get<towns::BonusLevelsController>();
    int town = 0;
    for (const definitions::LevelModel* side : sideTowns.BonusLevels()) {
        const bool rests = sideTowns.GetAttempt(side->id).Has<world::GlobalTimer>();
        town = sideTowns.IsLevelAvailable(side->id) && !rests ? side->id : town;
    }
    return sideTowns.BonusLevel() ? sideTowns.ActiveLevelId() : town;
}

bool Visitor::ReturnFromExcursion() {
    const LevelType type = _run.Get<economy::LevelsService>().LevelType();
    const char* const button = type == LevelType::Bonus ? "campaignLevelBtn" : "backToCampaignBtn";
    return type != LevelType::Campaign && (_now > _returns || _wait > boredom) &&
           (Tap(button) || Tap("eventRank"));  // in case a hint has darkened everything around it
}

bool Visitor::CollectQuests() {
    auto& controller = _run.Get<quests::GlobalQuestController>();
    const auto quests = controller.CurrentQuests();
    const auto done = std::ranges::find_if(quests, &quests::Quest::IsCompleted);
    if (done != quests.end()) {
        controller.CollectCompletedReward(**done);
    }
    return done != quests.end();
}

// Also takes what collections have earned.
bool Visitor::AssembleCollections() {
    auto& controller = _run.Get<economy::CollectionController>();
    for (const Entity collection : _run.Game().Select(All<world::CollectionDefinition, world::Opened>())) {
        const economy::CollectionStateViewModel state = controller.GetViewModel(collection);
        if (state.canGetReward) {
            controller.ClaimRewardFromCollection(state.id);
            return true;
        }
        if (state.canCollectNow) {
            controller.CollectCollection(state.id);
            return true;
        }
    }
    return false;
}

void Visitor::Shop() {
    std::vector<const definitions::Quest*> goals;
    for (const quests::Quest* quest : _run.Get<quests::GlobalQuestController>().CurrentQuests()) {
        goals.push_back(&quest->Model());
    }
    Shopper shopper(_run.Level(), _habit.shopping);
    shopper.TapWhatIsReady();
    if (shopper.Buy(goals)) {
        ++_notes.purchases;
        _notes.longestWait = std::max(_notes.longestWait, std::exchange(_wait, 0));
    } else {
        ++_wait;
    }
}

bool Visitor::HasFinished() {
    const auto& campaign = _run.Get<towns::CampaignService>();
    return campaign.IsCampaignActive() && !campaign.HasNextLevel() &&
           _run.Get<quests::QuestRecord>().IsNextCityOpen();
}

bool Visitor::Sees(const char* object) {
    const Object* found = _run.engine.loop.Find(object);
    return found && found->ActiveInHierarchy();
}

bool Visitor::Tap(const char* name) {
    const Object* object = _run.engine.loop.Find(name);
    const Button* button = object ? object->Find<Button>() : nullptr;
    return button && button->CanBeTapped() && _run.engine.loop.Tap(name).hit;
}

}  // namespace workbench
