#pragma once

#include "persistence/SystemData.h"

#include <span>

namespace definitions {
struct InAppModel;
}

namespace persistence {

class PlayerProfileService;

// Keeps the data that belongs to the player and not to the farms. The profile holds the same object, so each
// write of the profile includes the changes made here.
class PlayerGlobalsService {
public:
    explicit PlayerGlobalsService(PlayerProfileService& profiles) : _profiles(profiles) {}

    const std::shared_ptr<SystemData>& Data() const { return _data; }
    void SetData(std::shared_ptr<SystemData> data) { _data = std::move(data); }

    bool IsLoadedFromSave() const;
    std::string GetRawSaveFilePath() const;

    std::optional<definitions::SeasonType> SeasonOf(const std::string& location) const;
    void KeepSeason(const std::string& location, definitions::SeasonType season);

    // These two write the profile immediately.
    void SetVersionRewardsShown(std::span<const int> versions);
    void RegisterInApp(const definitions::InAppModel& product);

private:
    PlayerProfileService& _profiles;
    std::shared_ptr<SystemData> _data = std::make_shared<SystemData>();
};

}  // namespace persistence
