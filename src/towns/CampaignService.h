#pragma once

#include "economy/ICampaign.h"

#include <cstddef>
#include <string>
#include <vector>

namespace economy {
class LevelsService;
}

namespace persistence {
class SerializationService;
}

namespace towns {

// The cities of the campaign in their order, and the one that the player has reached.
class CampaignService final : public economy::ICampaign {
public:
    static constexpr int initialLevelId = 1;  // the town in which a new player begins

    CampaignService(const economy::LevelsService& levels, persistence::SerializationService& saves)
        : _levels(levels), _saves(saves) {}

    void Initialize();  // once the profile and the game's data are loaded

    // Finds the player's city among the towns of the profile: the farthest one counts. A new player gets the
    // first. Throws if the city can only be one that this program doesn't know.
    void RefreshCampaignLevel();

    const std::vector<const definitions::LevelModel*>& CampaignLevels() const override { return _campaign; }
    const definitions::LevelModel& CampaignLevel() const { return *_campaign[_index]; }
    int CampaignLevelIndex() const override { return static_cast<int>(_index); }

    const definitions::LevelModel* GetNextLevel() const;  // null in the last city
    bool HasNextLevel() const { return GetNextLevel(); }
    bool IsCampaignActive() const;  // the player isn't in any other town
    bool IsCampaignLevel(int levelId) const;

private:
    std::string NameUnknown(const std::vector<std::string>& locations) const;  // also logs them

    const economy::LevelsService& _levels;
    persistence::SerializationService& _saves;
    std::vector<const definitions::LevelModel*> _campaign;  // sorted by id
    std::size_t _index = 0;
};

}  // namespace towns
