#include "updates/GameUpdateActionsController.h"

#include "definitions/GameUpdates.h"
#include "definitions/Levels.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/Log.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionsHolder.h"
#include "towns/CampaignService.h"
#include "tutorial/ITutorial.h"
#include "updates/IUpdateBonus.h"

#include <algorithm>

namespace updates {

using namespace definitions;

namespace {

constexpr int contentVersion = 200;  // updates up to this one bring repairs or gifts to existing players

// The action if it is of this kind, else null.
template<class T>
const T* As(const std::shared_ptr<const IUpdateActionModel>& action) {
    const T* one = dynamic_cast<const T*>(action.get());
    if (one) {
        LogInfo("[UpdateActions] execute: " + one->ToString());
    }
    return one;
}

template<class T>
std::vector<const T*> ActionsOf(const UpdateVersionModel& version) {
    std::vector<const T*> actions;
    for (const auto& action : version.actions) {
        if (const T* one = As<T>(action)) {
            actions.push_back(one);
        }
    }
    return actions;
}

bool IsForVersionUpTo(int content, const UpdateVersionModel& version) {
    return std::ranges::any_of(version.conditions, [content](const auto& condition) {
        return condition && !dynamic_cast<const LevelCondition*>(condition.get()) &&
               condition->value.min <= content;
    });
}

}  // namespace

GameUpdateActionsController::GameUpdateActionsController(
    Lifetime& scopeLife, const shell::DefinitionsHolder& definitions,
    persistence::PlayerGlobalsService& globals, persistence::SerializationService& saves,
    towns::CampaignService& campaign, economy::IFinanceProcessor& finance, Holder<IUpdateBonus> bonus,
    Holder<tutorial::ITutorial> tutorial)
    : life(scopeLife),
      _definitions(definitions),
      _globals(globals),
      _saves(saves),
      _campaign(campaign),
      _finance(finance),
      _bonus(bonus),
      _tutorial(tutorial) {}

bool GameUpdateActionsController::Passes(const IUpdateCondition& condition) const {
    const bool isForLevel = dynamic_cast<const LevelCondition*>(&condition);
    return condition.value.IsInRange(isForLevel ? _campaign.CampaignLevel().id : contentVersion);
}

// Whether an update still has a gift for the player: each is given once.
bool GameUpdateActionsController::IsDue(const Version& version) const {
    const auto& shown = _globals.Data()->versionRewardShown;
    return version.isEnabled && !(shown && std::ranges::count(*shown, version.id)) &&
           std::ranges::all_of(version.conditions, [this](const auto& condition) {
               return condition && Passes(*condition);  // one that can't be read is never met
           });
}

void GameUpdateActionsController::ProcessGameLoaded() {
    if (!_globals.IsLoadedFromSave()) {
        MakeAllVersionsCompleted();
        return;
    }
    _due.clear();
    for (const Version& version : _definitions.Get<GameUpdateVersionListModel>().versions) {
        if (IsDue(version)) {
            _due.push_back(&version);
        }
    }
    std::ranges::sort(_due, {}, &Version::id);
    for (const Version* version : _due) {
        LogInfo("Apply migration: #" + std::to_string(version->id));
        ChangeProfile(*version);
    }
    if (_saves.LocationToLoad().empty()) {
        _campaign.RefreshCampaignLevel();
    }
}

// A reset is marked as done immediately: a gift that fails later must not cost the player everything again.
// It leads to the city that an update restarts, or else to the first one.
void GameUpdateActionsController::ChangeProfile(const Version& version) {
    for (const auto& action : version.actions) {
        if (As<ResetProfileAction>(action)) {
            _saves.SetLocationToLoad("");
            _saves.ResetAllProgress();
            _globals.SetVersionRewardsShown(std::span(&version.id, 1));
        } else if (const auto* level = As<PlayCampaignLevelFromStartAction>(action)) {
            _saves.AddLocation(std::to_string(level->levelId), true);
        }
    }
}

Promise<> GameUpdateActionsController::ProcessSceneLoadedAsync() {
    if (_due.empty() || !_bonus) {
        co_return;
    }
    for (const Version* version : std::vector(_due)) {
        co_await Grant(*version);
        _saves.Serialize(true);  // not every reward does that, and saving the mark alone would lose it
        if (IsForVersionUpTo(contentVersion, *version)) {  // the player may leave before taking the next one
            _globals.SetVersionRewardsShown(std::span(&version->id, 1));
        }
    }
    MakeAllVersionsCompleted();
}

Promise<> GameUpdateActionsController::Grant(const Version& version) {
    if (_tutorial && !ActionsOf<SetTutorialCompletedAction>(version).empty()) {
        _tutorial->Skip();
    }
    RewardList rewards;
    for (const auto* action : ActionsOf<TakeRewardAction>(version)) {
        rewards.push_back(action->reward);
    }
    if (const auto dialogs = ActionsOf<ShowDialogAction>(version); !dialogs.empty()) {
        co_await _bonus->ShowDialog(dialogs.front()->titleTerm, dialogs.front()->descTerm, rewards);
    }
    for (const Reward& reward : rewards) {
        co_await _finance.Process(reward, RewardViewOptions::DisableNotify);
    }
}

void GameUpdateActionsController::MakeAllVersionsCompleted() {
    _due.clear();
    std::vector<int> completed;
    for (const Version& version : _definitions.Get<GameUpdateVersionListModel>().versions) {
        if (version.isEnabled && IsForVersionUpTo(contentVersion, version)) {
            completed.push_back(version.id);
        }
    }
    _globals.SetVersionRewardsShown(completed);
}

}  // namespace updates

template<>
Type Describe<updates::GameUpdateActionsController>() {
    using namespace updates;
    return Class<GameUpdateActionsController>("Updates.GameUpdateActionsController")
        .Needs<Lifetime, shell::DefinitionsHolder, persistence::PlayerGlobalsService,
               persistence::SerializationService, towns::CampaignService, economy::IFinanceProcessor,
               Holder<IUpdateBonus>, Holder<tutorial::ITutorial>>();
}
