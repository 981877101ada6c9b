#include "economy/ISaver.h"
#include "economy/LevelsService.h"
#include "engine/core/Scope.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/ProfileEntries.h"
#include "persistence/SerializationService.h"
#include "world/Saving.h"

// What the rooms above want of the profile.
namespace persistence {

class EconomySaving final : public economy::ISaver, public economy::ILocations {
public:
    EconomySaving(SerializationService& service, PlayerGlobalsService& globals)
        : _service(service), _globals(globals) {}

    void Save(bool needsNotify) override { _service.Serialize(needsNotify); }

    std::string LocationToLoad() const override { return _service.LocationToLoad(); }
    std::string MiniGameToLoad() const override { return _service.MiniGameToLoad(); }

    std::optional<definitions::SeasonType> SeasonOf(const std::string& location) const override {
        for (const LocationSeasonData& known : Filled(_globals.Data()->seasons)) {
            if (known.locationId == location) {
                return known.season;
            }
        }
        return std::nullopt;
    }
    void KeepSeason(const std::string& location, definitions::SeasonType season) override {
        auto& seasons = Filled(_globals.Data()->seasons);
        std::erase_if(seasons, [&](const LocationSeasonData& old) { return old.locationId == location; });
        seasons.push_back({location, season});
    }

private:
    SerializationService& _service;
    PlayerGlobalsService& _globals;
};

// A level's world is incomplete until its systems have begun. Saved before that, it would take the place of
// the real one.
class LevelSaving final : public world::ISaving, public IInitialise {
public:
    LevelSaving(SerializationService& service, PlayerGlobalsService& globals)
        : _service(service), _globals(globals) {}

    void OnInitialise() override { AllowWriting(false); }

    bool AutoEcsSerialization() const override { return _globals.Data()->autoEcsSerialization; }
    void AllowWriting(bool allowed) override {
        _service.EnableTag(SerializationTag::DisableByGameplay, Operation::Write, allowed);
    }

private:
    SerializationService& _service;
    PlayerGlobalsService& _globals;
};

}  // namespace persistence

using namespace persistence;

template<>
Type Describe<EconomySaving>() {
    return Class<EconomySaving>("Persistence.EconomySaving")
        .Is<economy::ISaver, economy::ILocations>()
        .Needs<SerializationService, PlayerGlobalsService>();
}
template<>
Type Describe<LevelSaving>() {
    return Class<LevelSaving>("Persistence.LevelSaving")
        .Is<world::ISaving>()
        .Needs<SerializationService, PlayerGlobalsService>();
}
