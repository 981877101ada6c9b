#include "towns/CampaignService.h"

#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "persistence/SerializationService.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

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
    const std::vector<std::string> locations = _saves.ActiveLocationIds();
    const std::string unknown = NameUnknown(locations);
    const auto isBegun = [&locations](const LevelModel* level) {
        return std::ranges::count(locations, std::to_string(level->id)) > 0;
    };
    auto current = std::ranges::find_if(_campaign | std::views::reverse, isBegun);
    if (current == _campaign.rend()) {
        if (!unknown.empty()) {
            throw std::runtime_error("The player's city is missing. It may be " + unknown);
        }
        current = std::ranges::find(_campaign | std::views::reverse, initialLevelId, &LevelModel::id);
        Expect(current != _campaign.rend(), "The campaign has a first city.");
        _saves.AddLocation(std::to_string(initialLevelId), false);
    }
    _index = static_cast<std::size_t>(_campaign.rend() - current) - 1;
    if (_saves.LocationToLoad().empty()) {
        _saves.SetLocationToLoad(std::to_string((*current)->id));
    }
}

// The save keeps unknown towns for a version of the program that has their data.
std::string CampaignService::NameUnknown(const std::vector<std::string>& locations) const {
    std::string unknown;
    for (const std::string& location : locations) {
        const std::optional<int> id = ToNumber<int>(location);
        if (!id || !_levels.GetLevelById(*id)) {
            unknown += (unknown.empty() ? "" : ", ") + location;
        }
    }
    if (!unknown.empty()) {
        LogOnce(LogLevel::Warning, "The save has towns that this program doesn't know: " + unknown);
    }
    return unknown;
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
