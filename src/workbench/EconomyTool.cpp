#include "workbench/EconomyTool.h"

#include "app/ScopeTable.h"
#include "definitions/ThematicEvents.h"
#include "definitions/Types.h"
#include "economy/Classes.h"
#include "economy/FinanceTable.h"
#include "economy/IFinanceProcessor.h"
#include "economy/LevelsService.h"
#include "economy/ManagerAutoPriceInitializeSystem.h"
#include "economy/NoProfile.h"
#include "economy/PurchaseTrackerProcessor.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/Document.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "foundation/ScientificNotation.h"
#include "workbench/EconomyPlayer.h"
#include "world/Buildings.h"
#include "world/Classes.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <limits>

namespace workbench {

namespace {

using foundation::ToShortString;

constexpr float frameSeconds = 1 / 60.f;

// The rules of one city, and nothing around them.
class City {
public:
    City(int id, shell::DefinitionsHolder& definitions, int seed) : _chance(seed) {
        _profile.location = std::to_string(id);
        _worlds.InitializeGameWorlds();
        _worlds.GiveTo(_scope);
        _scope.Give(_worlds).Give(definitions).Give(_texts).Give<IRandom>(_chance);
        _scope.Give(_clock).Give(_preferences);
        _scope.Give<economy::ILocations>(_profile).Give<economy::ISaver>(_profile);
        _scope.Give<world::ISaveGate>(_profile);
        const LogCapture whatIsLeftOut;
        app::Install(_scope, TypeList()
                                 .Add(world::Classes())
                                 .Add(economy::Classes())
                                 .Add(economy::FinanceClasses())
                                 .Add<economy::LevelsService, economy::PurchaseTrackerProcessor>());
        _worlds.Game()->Set<world::TutorialPassed>(true);
        _worlds.Game()->Replace<world::LevelId>(id);
        BeginEvent(id, definitions);
        _scope.Start();
        auto& runner = _scope.Get<world::EcsRunner>();
        runner.Initialise();
        runner.SetAvailable(true);
    }

    void Open() {
        for (int frame = 0; frame < 5; ++frame) {
            Pass();
        }
        _scope.Get<economy::ManagerAutoPriceInitializeSystem>().InitializeAfterSystemsUpdated();
        _scope.Get<economy::IFinanceProcessor>().AfterLevelLoaded();
    }
    void Pass() { _scope.Tick(frameSeconds); }

    Scope& Services() { return _scope; }
    world::GameWorld& Game() { return *_worlds.Game(); }

private:
    // The town of an event has pies and managers of its own.
    void BeginEvent(int id, const shell::DefinitionsHolder& definitions) {
        if (const auto* event = definitions.Find(&definitions::ThematicEventModel::levelId, id)) {
            _worlds.Game()->Set<world::UseEventPieCurrency>(true);
            _worlds.Game()->Replace<world::CurrentThematicEvent>(
                world::CurrentThematicEvent{.modelId = event->id, .levelId = id});
        }
    }

    world::EcsWorlds _worlds;
    economy::NoProfile _profile;
    Random _chance;
    Clock _clock;
    Background _background;
    Preferences _preferences{Folder(""), _background, _clock};
    Localisation _texts{ReadText(Folder::Assets(), "texts/texts.csv"), _preferences};
    Scope _scope{"a city"};
};

std::string Time(double seconds) {
    const int whole = static_cast<int>(seconds);
    return fmt::format("{}:{:02}:{:02}", whole / Duration::secondsInHour, whole / 60 % 60, whole % 60);
}

std::string NameOf(Entity building) {
    const int number = building.Get<world::BuildingNumber>().value;
    return number == 0 ? "train" : number == 1 ? "barn" : building.Get<world::BuildingDefinition>().model->id;
}

std::vector<Entity> BuildingsOf(world::GameWorld& game) {
    std::vector<Entity> buildings;
    for (int number = 0; world::GetBuildingEntity(game, number).Alive(); ++number) {
        buildings.push_back(world::GetBuildingEntity(game, number));
    }
    return buildings;
}

// Where the most goods lie, and how long the city would take to sell them.
std::string Heap(world::GameWorld& game, double rate) {
    double most = 0;
    std::string where;
    for (const Entity building : BuildingsOf(game)) {
        const auto* stock = building.Try<world::AccumulatedProduct>();
        if (stock && stock->value.ToDouble() > most) {
            most = stock->value.ToDouble();
            where = NameOf(building);
        }
    }
    return where.empty() || rate <= 0 ? "nothing lies about" : where + " holds " + Time(most / rate);
}

// The first time that the player did this to the building.
std::string TimeOf(Shopper::What what, Entity building, const EconomyPlayer& player) {
    const int number = building.Get<world::BuildingNumber>().value;
    const auto found = std::ranges::find_if(player.Purchases(), [&](const EconomyPlayer::Purchase& purchase) {
        return purchase.what == what && purchase.building == number;
    });
    return found == player.Purchases().end() ? "-" : Time(found->time);
}

void PrintBuildings(const EconomyPlayer& player, world::GameWorld& game) {
    std::printf("  %-14s %-9s %-9s %s\n", "building", "opened", "manager", "level");
    for (const Entity building : BuildingsOf(game)) {
        std::printf("  %-14s %-9s %-9s %d\n", NameOf(building).c_str(),
                    TimeOf(Shopper::What::Open, building, player).c_str(),
                    TimeOf(Shopper::What::Hire, building, player).c_str(),
                    building.Get<world::BuildingConfig>().upgradeCount);
    }
}

// How long the player waited from one purchase to the next.
void PrintWaiting(const EconomyPlayer& player) {
    double last = 0;
    double longest = 0;
    double when = 0;
    for (const EconomyPlayer::Purchase& purchase : player.Purchases()) {
        if (purchase.time - last > longest) {
            longest = purchase.time - last;
            when = last;
        }
        last = purchase.time;
    }
    const std::size_t count = std::max<std::size_t>(1, player.Purchases().size());
    std::printf("  between purchases: mean %.1f s, longest %.0f s (after %s)\n",
                last / static_cast<double>(count), longest, Time(when).c_str());
}

// The last city of the campaign from which a player brings managers. A bonus town opens while the player is
// in the city after the one that it requires.
int CityBefore(const definitions::LevelModel& city) {
    if (city.levelType == definitions::LevelType::Campaign) {
        return city.id - 1;
    }
    return city.requiredLevels.empty() ? 0 : city.requiredLevels.back() + 1;
}

}  // namespace

EconomyTool::EconomyTool(const Folder& documents)
    : _definitions(shell::GameTables(), definitions::DataTypes()) {
    _definitions.Load(documents);
}

int EconomyTool::Play(const Options& options) {
    const auto* asked = _definitions.Find(&definitions::LevelModel::id, options.city);
    if (options.city != 0 && !asked) {
        std::printf("There is no city %d\n", options.city);
        return 1;
    }
    const int before = asked ? CityBefore(*asked) : std::numeric_limits<int>::max();
    Luggage luggage;
    for (const definitions::LevelModel& level : _definitions.All<definitions::LevelModel>()) {
        const bool isAsked = level.id == options.city;
        const bool isBefore = level.levelType == definitions::LevelType::Campaign && level.id <= before;
        if (isAsked || isBefore) {
            luggage = PlayCity(level.id, options, luggage, isAsked || options.city == 0);
        }
    }
    return 0;
}

Luggage EconomyTool::PlayCity(int id, const Options& options, const Luggage& luggage, bool isShown) {
    City city(id, _definitions, options.seed);
    Random luck(options.seed);
    EconomyPlayer player(city.Services(), luggage, luck,
                         options.thoughtless ? ShoppingHabit{Buys::TheCheapest, false} : ShoppingHabit{});
    city.Open();
    std::vector<std::string> curve;
    double next = 60;
    while (!player.HasFinished() && player.Now() < options.hours * Duration::secondsInHour) {
        city.Pass();
        player.Play(frameSeconds);
        if (player.Now() >= next) {
            curve.push_back(Time(player.Now()) + "  " + ToShortString(player.RealRate()) + "/s, " +
                            Heap(city.Game(), player.RealRate()));
            next *= 1.5;
        }
    }
    if (isShown) {
        std::printf("City %d: %s after %s, %d quests, %zu purchases\n", id,
                    player.HasFinished() ? "finished" : "not finished", Time(player.Now()).c_str(),
                    player.QuestsDone(), player.Purchases().size());
        PrintBuildings(player, city.Game());
        PrintWaiting(player);
        for (const std::string& line : curve) {
            std::printf("  %s\n", line.c_str());
        }
        std::puts("");
    }
    return player.Pack();
}

}  // namespace workbench
