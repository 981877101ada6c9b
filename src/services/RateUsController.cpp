#include "analytics/AnalyticsController.h"
#include "definitions/GlobalConstants.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "services/IRateUsService.h"
#include "shell/DefinitionsHolder.h"
#include "shell/GameGlobalConfig.h"
#include "states/IInterruption.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/ILevelStart.h"
#include "world/Infrastructure.h"
#include "world/Player.h"

#include <algorithm>

namespace services {

namespace {

constexpr int ratingTown = 3;  // the town in which players are asked to rate the game

}  // namespace

// Asks players to rate the game, once and never again, whatever they answer: in the third city, where they
// have come far enough to like the game, after a certain building was opened. states/Interruptions decides
// how long after other windows.
class RateUsController final : public world::ILevelStart, public states::IInterruption {
public:
    RateUsController(Lifetime& scopeLife, IRateUsService& service, world::GameWorld& game,
                     const economy::LevelsService& levels, const shell::GameGlobalConfig& config,
                     const shell::DefinitionsHolder& definitions, const Localisation& texts,
                     const analytics::AnalyticsController& analytics)
        : life(scopeLife),
          _service(service),
          _game(game),
          _levels(levels),
          _config(config),
          _texts(texts),
          _analytics(analytics),
          _buildings(game.Select(All<world::BuildingDefinition, world::BuildingNumber, world::Opened>())),
          _requiredBuildingNumber(definitions.Get<definitions::GlobalConstants>().rateUsWindowOpenBuilding) {}

    void BeforeSystems() override {
        if (_config.IsGeneralBuild()) {
            _buildings.added.Subscribe(life, [this](const Change&) { _isDue = IsTime(); });
        }
    }

    Turn Waits() override {
        const bool canRate = !_config.uris.rateUsUrlAndroid.empty();
        return _isDue && canRate && !_game.Has<world::RateUsShowed>() ? Turn::Rating : Turn::None;
    }
    void Come() override {
        LogInfo("Request rate us pop up");
        _service.RequestRateUs({.title = _texts.Translate("RateUs/Title"),
                                .body = _texts.Translate("RateUs/Body"),
                                .yes = _texts.Translate("RateUs/Yes"),
                                .no = _texts.Translate("RateUs/No")},
                               _config.uris.rateUsUrlAndroid);
        _analytics.Tell<&sdk::IAnalyticsReporter::TrackAnalyticsEvent>(
            "requests", std::map<std::string, std::string>{{"request", "rating"}});
        _game.Set<world::RateUsShowed>(true);
    }

    Lifetime& life;

private:
    bool IsTime() const {
        return _levels.LevelType() == definitions::LevelType::Campaign && _levels.LevelId() == ratingTown &&
               std::ranges::any_of(_buildings, [this](const Entity& building) {
                   return building.Get<world::BuildingNumber>().value == _requiredBuildingNumber;
               });
    }

    IRateUsService& _service;
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const shell::GameGlobalConfig& _config;
    const Localisation& _texts;
    const analytics::AnalyticsController& _analytics;
    Group& _buildings;
    const int _requiredBuildingNumber;
    bool _isDue = false;
};

}  // namespace services

template<>
Type Describe<services::RateUsController>() {
    using namespace services;
    return Class<RateUsController>("Services.RateUsController")
        .Is<world::ILevelStart, states::IInterruption>()
        .Needs<Lifetime, IRateUsService, world::GameWorld, economy::LevelsService, shell::GameGlobalConfig,
               shell::DefinitionsHolder, Localisation, analytics::AnalyticsController>();
}
