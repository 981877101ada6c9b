#include "towns/BonusLevelsController.h"

#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "persistence/SerializationService.h"
#include "towns/BonusLevelsMediator.h"
#include "towns/CampaignService.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace towns {

using definitions::LevelModel;

void BonusLevelsController::BeforeSystems() {
    _bonusLevels.clear();
    for (const LevelModel& level : _levels.AllLevels()) {
        if (level.levelType == definitions::LevelType::Bonus) {
            _bonusLevels.push_back(&level);
        }
    }
    _bonusLevel = nullptr;
    for (const std::string& location : _saves.ActiveLocationIds()) {
        if (!_bonusLevel) {
            _bonusLevel = Find(ToNumber<int>(location).value_or(0));
        }
    }
}

const LevelModel* BonusLevelsController::Find(int levelId) const {
    const auto found = std::ranges::find(_bonusLevels, levelId, &LevelModel::id);
    return found == _bonusLevels.end() ? nullptr : *found;
}

const LevelModel& BonusLevelsController::GetLevel(int levelId) const {
    if (const LevelModel* level = Find(levelId)) {
        return *level;
    }
    throw std::invalid_argument(fmt::format("Level with id: '{}' not found!", levelId));
}

int BonusLevelsController::ActiveLevelId() const { return _bonusLevel ? _bonusLevel->id : 0; }
bool BonusLevelsController::IsBonusLevelActive() const {
    return _bonusLevel && _levels.Level() == _bonusLevel;
}

// Whether a side town can be played or is still locked.
bool BonusLevelsController::IsLevelAvailable(int levelId) const {
    const LevelModel* level = Find(levelId);
    return level && _game.Has<world::BonusLevelsUnlocked>() && !_game.Has<world::BonusLevelTimeout>() &&
           MeetsRequirements(*level);
}

bool BonusLevelsController::MeetsRequirements(const LevelModel& level) const {
    return std::ranges::all_of(level.requiredLevels, [this](int id) { return IsPassed(id); });
}

// A required bonus level counts as passed when its own requirements are met, even if it was never played.
bool BonusLevelsController::IsPassed(int levelId) const {
    const auto& cities = _campaign.CampaignLevels();
    const auto city = std::ranges::find(cities, levelId, &LevelModel::id);
    if (city != cities.end()) {
        return city - cities.begin() < _campaign.CampaignLevelIndex();
    }
    if (const LevelModel* other = Find(levelId)) {
        return MeetsRequirements(*other);
    }
    LogError(fmt::format("Invalid bonus level requirement: cannot find campaign level with id #{}", levelId));
    return false;
}

Entity BonusLevelsController::GetAttempt(int levelId) const {
    return world::FindBy(_game.Select<world::BonusLvlAttempt>(), &world::BonusLvlAttempt::levelId, levelId);
}

bool BonusLevelsController::IsFirstTimePlayed(int levelId) const {
    return !GetAttempt(levelId).Has<world::Complete>();
}

// While the player is there, the save lags behind the town itself.
std::vector<int> BonusLevelsController::QuestsOverIn(int levelId) const {
    if (levelId != ActiveLevelId() || !IsBonusLevelActive()) {
        return _saves.QuestsOverIn(std::to_string(levelId));
    }
    std::vector<int> over = world::ValueOf<world::CompletedQuests>(_game);
    std::ranges::copy(world::ValueOf<world::ExpiredQuests>(_game), std::back_inserter(over));
    return over;
}

// From now on the side town rests until it can be played again for free.
void BonusLevelsController::MakeLevelCompleted() {
    Entity attempt = GetAttempt(ActiveLevelId());
    if (attempt.Alive()) {
        const float wait = _bonusLevel->bonusLvlResetTimer;
        attempt.Set<world::Complete>(true);
        attempt.Replace<world::GlobalTimer>(wait, wait);
    }
}

Button* BonusLevelsController::StartButton(int levelId) const { return _cards->StartButton(levelId); }

}  // namespace towns

template<>
Type Describe<towns::BonusLevelsController>() {
    using namespace towns;
    return Class<BonusLevelsController>("Towns.BonusLevelsController")
        .Is<IBonusLevels, world::ILevelStart>()
        .Needs<economy::LevelsService, CampaignService, world::GameWorld, persistence::SerializationService,
               Later<BonusLevelsMediator>>();
}
