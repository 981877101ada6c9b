#include "towns/CampaignService.h"

#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Expect.h"
#include "engine/core/Needs.h"
#include "persistence/SerializationService.h"

#include <algorithm>

namespace towns {

using definitions::LevelModel;

void CampaignService::Initialize() {
    _campaign.clear();
    for (const LevelModel& level : _levels.AllLevels()) {
        if (level.levelType == definitions::LevelType::Campaign) {
            _campaign.push_back(&level);
        }
    }
    RefreshCampaignLevel();
}

void CampaignService::RefreshCampaignLevel() {
    const auto placeOf = [this](const std::string& location) {
        return std::ranges::find(_campaign, location,
                                 [](const LevelModel* level) { return std::to_string(level->id); });
    };
    auto current = _campaign.end();
    for (const std::string& location : _saves.ActiveLocationIds()) {
        current = current == _campaign.end() ? placeOf(location) : current;
    }
    if (current == _campaign.end()) {
        const std::string first = std::to_string(initialLevelId);
        current = placeOf(first);
        Expect(current != _campaign.end(), "The campaign has a first city.");
        _saves.AddLocation(first, false);
    }
    _index = static_cast<std::size_t>(current - _campaign.begin());
    if (_saves.LocationToLoad().empty()) {
        _saves.SetLocationToLoad(std::to_string((*current)->id));
    }
}

const LevelModel* CampaignService::GetNextLevel() const {
    return _index + 1 < _campaign.size() ? _campaign[_index + 1] : nullptr;
}

bool CampaignService::IsCampaignActive() const { return _levels.Level() == &CampaignLevel(); }

bool CampaignService::IsCampaignLevel(int levelId) const {
    return std::ranges::find(_campaign, levelId, &LevelModel::id) != _campaign.end();
}

}  // namespace towns

template<>
Type Describe<towns::CampaignService>() {
    return Class<towns::CampaignService>("Towns.CampaignService")
        .Is<economy::ICampaign>()
        .Needs<economy::LevelsService, persistence::SerializationService>();
}
