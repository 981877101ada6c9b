#include "economy/LevelsService.h"

#include "definitions/Shelter.h"
#include "engine/core/Expect.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "shell/DefinitionsHolder.h"

using namespace economy;
using namespace definitions;

const std::vector<LevelModel>& LevelsService::AllLevels() const { return _definitions.All<LevelModel>(); }

const LevelModel* LevelsService::GetLevelById(int id) const { return _definitions.Find(&LevelModel::id, id); }

const LevelModel* LevelsService::Level() const {
    const std::string location = _locations.LocationToLoad();
    const std::string id = location.empty() ? _locations.MiniGameToLoad() : location;
    if (id.empty()) {
        return nullptr;
    }
    const std::optional<int> number = ToNumber<int>(id);
    if (const LevelModel* level = number ? GetLevelById(*number) : nullptr) {
        return level;
    }
    const auto& game = _definitions.Get<ShelterMiniGameDef>();
    _miniGame.id = game.levelId;
    _miniGame.levelType = game.levelType;
    return &_miniGame;
}

const LevelModel& LevelsService::Current() const {
    const LevelModel* level = Level();
    Expect(level, "a level is loaded");
    return *level;
}

EventPlacementType LevelsService::CurrentPlacementType() const {
    const definitions::LevelType type = LevelType();
    return type == definitions::LevelType::ThematicEvent || type == definitions::LevelType::Bonus
               ? EventPlacementType::LimitedTimeEvent
               : EventPlacementType::Main;
}

definitions::SeasonType LevelsService::SeasonType() {
    const LevelModel& level = Current();
    const std::string location = std::to_string(level.id);
    if (const auto known = _locations.SeasonOf(location)) {
        return *known;
    }
    const auto last = static_cast<int>(NamesOf(definitions::SeasonType()).size()) - 1;
    const auto season =
        level.rawSeasonType.value_or(static_cast<definitions::SeasonType>(_random.Int(0, last)));
    _locations.KeepSeason(location, season);
    return season;
}

BuildingSkinType LevelsService::GetCurrentBuildingsSkin() {
    return Level() && SeasonType() == definitions::SeasonType::Winter ? BuildingSkinType::Winter
                                                                      : BuildingSkinType::Summer;
}

void LevelsService::DoLevelLoadCompleted() {
    _loadCompleted = true;
    afterLevelLoaded.Raise();
}

template<>
Type Describe<LevelsService>() {
    return Class<LevelsService>("Economy.LevelsService")
        .Needs<shell::DefinitionsHolder, ILocations, IRandom>();
}
