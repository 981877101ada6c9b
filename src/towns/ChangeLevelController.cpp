#include "towns/ChangeLevelController.h"

#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "persistence/SerializationService.h"
#include "states/ExitLevelGameState.h"
#include "states/GameStateMachine.h"
#include "towns/CampaignService.h"
#include "towns/IBonusLevels.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

#include <fmt/format.h>

#include <stdexcept>

namespace towns {

using definitions::LevelModel;
using persistence::SerializationTag;

namespace {

constexpr SerializationTag townHasEnded("Global.TownHasEnded", {persistence::SerializationScope::Location});

}  // namespace

int ChangeLevelController::CurrentId() const { return _game.Get<world::LevelId>().value; }
int ChangeLevelController::BonusId() const { return _bonus.ActiveLevelId(); }

void ChangeLevelController::StartNewLevel(int levelId) {
    const LevelModel* next = _levels.GetLevelById(levelId);
    if (!next) {
        throw std::invalid_argument(fmt::format("Level #{} not found!", levelId));
    }
    if (_isLeaving) {
        return;
    }
    if (next->levelType == definitions::LevelType::Campaign) {
        const LevelModel* current = _levels.GetLevelById(CurrentId());
        beforeGoNextLevel.Raise(current->id, current->cityName);
    }
    _saves.Serialize(false);
    TakePlaceOfCurrent(*next);
    Leave();
}

// The old city goes, with its coins, buildings and quests. This is one step, because a profile without any
// city would start over.
void ChangeLevelController::TakePlaceOfCurrent(const LevelModel& next) {
    const persistence::SerializationService::Step step(_saves);
    if (_levels.GetLevelById(CurrentId())->levelType == next.levelType) {
        _saves.RemoveLocation(std::to_string(CurrentId()));
    }
    const std::string location = std::to_string(next.id);
    _saves.AddLocation(location, true);
    _saves.SetLocationToLoad(location);
    if (next.levelType == definitions::LevelType::Campaign) {
        _saves.SerializeTransferData();
    }
}

void ChangeLevelController::SwitchToLevel(int levelId) {
    if (levelId == CurrentId()) {
        LogError(fmt::format("Error! Already on level with Id {}", levelId));
    } else {
        SaveAndLeaveFor(levelId);
    }
}

void ChangeLevelController::SwitchToCampaign(bool force) {
    const int city = _campaign.CampaignLevel().id;
    if (force || city != CurrentId()) {
        SaveAndLeaveFor(city);
    }
}

void ChangeLevelController::SwitchToBonusLevel() {
    if (BonusId() != 0 && BonusId() != CurrentId()) {
        SaveAndLeaveFor(BonusId());
    }
}

// Saving data of the town would bring it back, so that is switched off first.
void ChangeLevelController::EndLevel(Callback<void()> give) {
    const persistence::SerializationService::Step step(_saves);
    _saves.EnableTag(townHasEnded, persistence::Operation::Write, false);
    _saves.RemoveLocation(std::to_string(CurrentId()));
    give();
    _saves.Serialize(true);
}

void ChangeLevelController::CompleteBonusLevel(Callback<void()> give) {
    if (!_isLeaving && BonusId() == CurrentId()) {
        EndLevel([this, &give] {
            _bonus.MakeLevelCompleted();
            give();
        });
    }
}

void ChangeLevelController::StartNewLevelMiniGame(int levelId) {
    if (_isLeaving) {
        return;
    }
    _saves.Serialize(false);
    const std::string id = std::to_string(levelId);
    _saves.SetLocationToLoad("");
    _saves.AddMiniGame(id, false);
    _saves.SetMiniGameToLoad(id);
    Leave();
}

void ChangeLevelController::ResetGameAfterProfileSelected() {
    if (!_isLeaving) {
        _saves.SetLocationToLoad("");
        _campaign.Initialize();
        Leave();
    }
}

void ChangeLevelController::SaveAndLeaveFor(int levelId) {
    if (!_isLeaving) {
        _saves.Serialize(false);
        _saves.SetLocationToLoad(std::to_string(levelId));
        Leave();
    }
}

// The profile already names the next town. Until it is played, this town's data mustn't be saved as its own.
void ChangeLevelController::Leave() {
    _isLeaving = true;
    _saves.EnableTag(SerializationTag::DisableByGameLoading, persistence::Operation::Write, false);
    _saves.EnableTag(townHasEnded, persistence::Operation::Write, true);
    _screens->Enter<states::ExitLevelGameState>();
}

}  // namespace towns

template<>
Type Describe<towns::ChangeLevelController>() {
    return Class<towns::ChangeLevelController>("Towns.ChangeLevelController")
        .Needs<economy::LevelsService, towns::CampaignService, persistence::SerializationService,
               Later<states::GameStateMachine>, towns::IBonusLevels, world::GameWorld>();
}
