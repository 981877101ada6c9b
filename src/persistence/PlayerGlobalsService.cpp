#include "persistence/PlayerGlobalsService.h"

#include "definitions/Shop.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "persistence/PlayerProfileService.h"
#include "persistence/ProfileEntries.h"
#include "persistence/ProfileSegmentSerializer.h"

#include <algorithm>

namespace persistence {

bool PlayerGlobalsService::IsLoadedFromSave() const { return _profiles.IsLoadedFromSave(); }

std::string PlayerGlobalsService::GetRawSaveFilePath() const { return _profiles.SaveFilePath(); }

std::optional<definitions::SeasonType> PlayerGlobalsService::SeasonOf(const std::string& location) const {
    for (const LocationSeasonData& known : Filled(_data->seasons)) {
        if (known.locationId == location) {
            return known.season;
        }
    }
    return std::nullopt;
}

void PlayerGlobalsService::KeepSeason(const std::string& location, definitions::SeasonType season) {
    std::vector<LocationSeasonData>& seasons = Filled(_data->seasons);
    std::erase_if(seasons, [&](const LocationSeasonData& known) { return known.locationId == location; });
    seasons.push_back({location, season});
}

void PlayerGlobalsService::SetVersionRewardsShown(std::span<const int> versions) {
    std::vector<int>& shown = Filled(_data->versionRewardShown);
    const std::size_t before = shown.size();
    for (const int version : versions) {
        if (!std::ranges::count(shown, version)) {
            shown.push_back(version);
        }
    }
    if (shown.size() > before) {
        _profiles.WriteAsync();
    }
}

void PlayerGlobalsService::RegisterInApp(const definitions::InAppModel& product) {
    LogInfo("Registering in-app: " + product.ToString());
    Filled(_data->inAppPurchases).push_back({product.inAppBundleId, product.inAppPrice});
    _profiles.WriteAsync();
}

class SystemDataSerializer final : public ProfileSegmentSerializer<SystemData> {
public:
    explicit SystemDataSerializer(PlayerGlobalsService& globals) : _globals(globals) {}
    SerializationScope Scope() const override { return SerializationScope::System; }

private:
    std::shared_ptr<SystemData> DoSerialize() override { return _globals.Data(); }
    void DoDeserialize(const std::shared_ptr<SystemData>& data) override { _globals.SetData(data); }

    PlayerGlobalsService& _globals;
};

}  // namespace persistence

using namespace persistence;

template<>
Type Describe<PlayerGlobalsService>() {
    return Class<PlayerGlobalsService>("Persistence.PlayerGlobalsService").Needs<PlayerProfileService>();
}
template<>
Type Describe<SystemDataSerializer>() {
    return Class<SystemDataSerializer>("Persistence.SystemDataSerializer").Needs<PlayerGlobalsService>();
}
