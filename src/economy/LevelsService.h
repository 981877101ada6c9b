#pragma once

#include "definitions/Levels.h"
#include "engine/core/Signal.h"

#include <string>

class IRandom;

namespace shell {
class DefinitionsHolder;
}

namespace economy {

// What LevelsService needs from the profile: where the player is, and the season that each town once got.
class ILocations {
public:
    virtual std::string LocationToLoad() const = 0;  // the id of a level; empty while a mini-game is played
    virtual std::string MiniGameToLoad() const = 0;
    virtual std::optional<definitions::SeasonType> SeasonOf(const std::string& location) const = 0;
    virtual void KeepSeason(const std::string& location, definitions::SeasonType season) = 0;

protected:
    ~ILocations() = default;
};

// Which town the player is in, according to the profile.
class LevelsService {
public:
    LevelsService(const shell::DefinitionsHolder& definitions, ILocations& locations, IRandom& random)
        : _definitions(definitions), _locations(locations), _random(random) {}

    const std::vector<definitions::LevelModel>& AllLevels() const;  // in the order of their ids
    const definitions::LevelModel* GetLevelById(int id) const;      // null when there is none

    const definitions::LevelModel* Level() const;  // null when none is to be loaded
    int LevelId() const { return Current().id; }   // from here on, there must be one
    definitions::LevelType LevelType() const { return Current().levelType; }
    definitions::EventPlacementType CurrentPlacementType() const;

    definitions::SeasonType SeasonType();  // drawn once for a town that has none of its own
    definitions::BuildingSkinType GetCurrentBuildingsSkin();

    bool LevelLoadCompleted() const { return _loadCompleted; }
    void DoLevelLoadCompleted();
    void BeforeLevelUnloaded() { _loadCompleted = false; }

    Signal<> afterLevelLoaded;

private:
    const definitions::LevelModel& Current() const;

    const shell::DefinitionsHolder& _definitions;
    ILocations& _locations;
    IRandom& _random;
    mutable definitions::LevelModel _miniGame;  // not one of AllLevels
    bool _loadCompleted = false;
};

}  // namespace economy
