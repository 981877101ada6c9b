#pragma once

#include "../economy/FakeAds.h"
#include "../persistence/SavedProgram.h"
#include "definitions/Shelter.h"
#include "definitions/Types.h"
#include "economy/ICampaign.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Document.h"
#include "engine/device/TempFolder.h"
#include "persistence/GameDataStorage.h"
#include "shelter/Classes.h"
#include "shelter/EconomyController.h"
#include "shelter/IShelterAnalytics.h"
#include "shelter/IWaveGroups.h"
#include "shelter/ShelterOfflineIncome.h"
#include "shelter/ShelterSaver.h"
#include "shelter/UnitShopController.h"
#include "shelter/UnitsController.h"
#include "shelter/WavesController.h"

#include <gmock/gmock.h>

namespace shelter {

struct FakeGroups final : IWaveGroups {
    std::span<const double> Durations() const override { return durations; }
    void Play(std::span<const int> groups) override { played.emplace_back(groups.begin(), groups.end()); }

    std::vector<double> durations = std::vector<double>(6, 8);
    std::vector<std::vector<int>> played;
};

// Keeps all reports.
struct FakeAnalytics final : IShelterAnalytics {
    void MiniGameTracking(const std::string& userLevel, const std::string& timeTotal,
                          const std::string& waveTotal, const std::string& timeOrigin) override {
        notes.push_back("visit " + userLevel + " " + timeTotal + " " + waveTotal + " " + timeOrigin);
    }
    void TrackingStartAds(const std::string& placement) override { notes.push_back(placement); }
    void TrackingFinishAds(const std::string& placement, const std::string& click) override {
        notes.push_back(placement + " " + click);
    }

    std::vector<std::string> notes;
};

// A run of the program, in which the player visits the shelter. It has no screen.
class Night {
public:
    enum class Which { First, Later };

    Night(const Folder& player, FakeDeviceClock& deviceClock, Which which = Which::Later)
        : _program(player, deviceClock) {
        storage.miniGameRequirePresentation = which == Which::First;
        _definitions.Replace("ShelterMiniGame", ReadText(Folder("assets/data/shelter"), "shelter.json"));
        _program.saving().AddMiniGame("1000", false);
        _program.saving().SetMiniGameToLoad("1000");
        _scope.Give(_definitions).Give<IRandom>(_random).Give<economy::ICampaign>(_campaign);
        _scope.Give<IWaveGroups>(groups).Give<economy::IAdsController>(ads);
        _scope.Give<IShelterAnalytics>(analytics).Add(Classes());
        _scope.Start();
    }

    void Play(double seconds, int framesPerSecond = 60) {
        for (int frame = 0; frame < seconds * framesPerSecond; ++frame) {
            _scope.Tick(1.f / static_cast<float>(framesPerSecond));
        }
    }
    void BuyAll() {
        auto& shop = Get<UnitShopController>();
        shop.SetBuyMode(ShopBuyMode::Max);
        for (Unit& unit : Get<UnitsController>().Units()) {
            shop.BuyUnitLevels(unit);
        }
    }
    void Close() { Pause(true); }
    void LookAway(FakeDeviceClock& clock, double seconds) {
        Pause(true);
        clock.Pass(seconds);
        Pause(false);
    }
    std::string Saved() {
        _program.Wait();
        return _program.app.Get<persistence::PlayerProfileService>().SerializeProfileToJson();
    }

    template<class T>
    T& Get() {
        return _scope.Get<T>();
    }
    double Money() { return Get<EconomyController>().Money(); }
    Unit& Tomato() { return *Get<UnitsController>().Find("unit_1"); }
    persistence::SerializationService& Saving() { return _program.saving(); }

    FakeGroups groups;
    FakeAds ads;
    FakeAnalytics analytics;

private:
    void Pause(bool paused) {
        Get<ShelterOfflineIncome>().OnApplicationPause(paused);
        Get<ShelterSaver>().OnApplicationPause(paused);
    }

    struct Campaign final : economy::ICampaign {
        const std::vector<const definitions::LevelModel*>& CampaignLevels() const override { return levels; }
        int CampaignLevelIndex() const override { return 0; }
        std::vector<const definitions::LevelModel*> levels;
    };
    static constexpr shell::DefinitionTable tables[] = {
        shell::One<definitions::ShelterMiniGameDef>("ShelterMiniGame")};

    SavedProgram _program;
    shell::DefinitionsHolder _definitions{tables, definitions::DataTypes()};
    Random _random{1};
    Campaign _campaign;

public:
    persistence::GameDataStorage& storage = _program.app.Get<persistence::GameDataStorage>();

private:
    Scope _scope{"the shelter", &_program.app};
};

class ShelterTest : public testing::Test, protected TempFolder {
protected:
    // The program starts again, as if it had been killed.
    Night& Visit(Night::Which which = Night::Which::Later) {
        _night.reset();
        return *(_night = std::make_unique<Night>(folder, clock, which));
    }

    FakeDeviceClock clock;
    LogCapture log;

private:
    std::unique_ptr<Night> _night;
};

}  // namespace shelter
