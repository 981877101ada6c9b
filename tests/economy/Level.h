#pragma once

#include "definitions/Types.h"
#include "economy/IFinanceProcessor.h"
#include "economy/ISaver.h"
#include "economy/LevelsService.h"
#include "economy/Numbers.h"
#include "economy/Systems.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Folder.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/Saving.h"
#include "world/Systems.h"
#include "world/ViewState.h"

#include <stdexcept>

// A level of the real data with all systems of the economy, which a test lets run by hand. Money is only
// coins.
namespace economy {

class CoinFinance final : public IFinanceProcessor {
public:
    explicit CoinFinance(world::GameWorld& game) : _game(game) {}

    bool IsPurchaseProcessing() const override { return false; }
    Promise<> AfterLevelLoaded() override { return {}; }
    void BeforeLevelUnloaded() override {}
    bool IsEnough(const definitions::Price& price) override { return Coins() >= AmountOf(price); }
    void SubscribeEnoughChanged(Lifetime&, const definitions::Price&, Callback<void(bool)>) override {}
    Promise<> Process(definitions::Price price) override {
        if (!IsEnough(price)) {
            Deferred<> refused;
            refused.Fail(std::runtime_error("not enough"));
            return refused.Get();
        }
        _game.Replace<world::SoftCurrency>(Coins() - AmountOf(price));
        return {};
    }
    Promise<> Process(definitions::Reward reward, Entity, definitions::RewardViewOptions) override {
        if (const auto* coins = dynamic_cast<const definitions::BigSoftCurrencyReward*>(reward.get())) {
            _game.Replace<world::SoftCurrency>(Coins() + coins->Amount());
        }
        granted.push_back(std::move(reward));
        return {};
    }
    Promise<std::string> GetLabel(definitions::Price) override { return std::string(); }
    Promise<std::string> GetLabel(definitions::Reward) override { return std::string(); }

    definitions::RewardList granted;

private:
    BigInt Coins() const { return _game.Get<world::SoftCurrency>().value; }
    static BigInt AmountOf(const definitions::Price& price) {
        const auto* soft = dynamic_cast<const definitions::SoftCurrencyPrice*>(price.get());
        return soft ? ToBigInteger(soft->amount) : BigInt();
    }

    world::GameWorld& _game;
};

class NoProfile final : public ILocations, public ISaver, public world::ISaving {
public:
    std::string LocationToLoad() const override { return location; }
    std::string MiniGameToLoad() const override { return ""; }
    std::optional<definitions::SeasonType> SeasonOf(const std::string&) const override { return {}; }
    void KeepSeason(const std::string&, definitions::SeasonType) override {}
    void Save(bool) override { ++saves; }
    bool AutoEcsSerialization() const override { return true; }
    void AllowWriting(bool) override {}

    std::string location = "1";
    int saves = 0;
};

class Level {
public:
    Level() : game(_worlds.news), finance(game), _scope("Level") {
        static shell::DefinitionsHolder& definitions = LoadDefinitions();
        _scope.Give(game).Give(_input).Give(_visuals).Give(_worlds).Give(definitions);
        _scope.Give<IFinanceProcessor>(finance).Give<IRandom>(_random);
        _scope.Give<ILocations>(profile).Give<ISaver>(profile).Give<world::ISaving>(profile);
        _scope.Add(world::Systems()).Add(Systems()).Add<LevelsService, world::FrameStep, world::EcsRunner>();
    }

    // Changes to the world before this are what a save would have brought.
    void Start(bool isTutorialPassed = true) {
        game.Set<world::TutorialPassed>(isTutorialPassed);
        _scope.Start();
        auto& runner = Get<world::EcsRunner>();
        Expect(runner.Initialise().Done(), "a level of tests begins at once");
        runner.SetAvailable(true);
    }

    void Step(float seconds, int times = 1) {
        for (int i = 0; i < times; ++i) {
            _scope.Tick(seconds);
        }
    }

    template<class T>
    T& Get() {
        return _scope.Get<T>();
    }
    Entity Building(int number) { return world::GetBuildingEntity(game, number); }
    BigInt Coins() const { return game.Get<world::SoftCurrency>().value; }
    static BigInt Stock(Entity holder) {
        const auto* stock = holder.Try<world::AccumulatedProduct>();
        return stock ? stock->value : BigInt();
    }

private:
    world::EcsWorlds _worlds;

public:
    world::GameWorld game;
    NoProfile profile;
    CoinFinance finance;

private:
    static shell::DefinitionsHolder& LoadDefinitions() {
        static shell::DefinitionsHolder definitions(shell::GameTables(), definitions::DataTypes());
        definitions.Load(Folder::Documents());
        return definitions;
    }

    world::InputWorld _input;
    world::VisualsWorld _visuals;
    Random _random{1};
    Scope _scope;
};

}  // namespace economy
