#pragma once

#include "definitions/IReward.h"
#include "definitions/RewardLooks.h"
#include "definitions/Types.h"
#include "economy/Classes.h"
#include "economy/ICampaign.h"
#include "economy/IFinanceProcessor.h"
#include "economy/INotices.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "economy/NoProfile.h"
#include "economy/Numbers.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/Document.h"
#include "engine/device/Folder.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "foundation/ScientificNotation.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/Classes.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>
#include <stdexcept>

// A level of the real data with all systems of the economy, run by hand. Its only money is coins.
namespace economy {

class CoinFinance final : public IFinanceProcessor {
public:
    explicit CoinFinance(world::GameWorld& game) : _game(game) {}

    bool IsPurchaseProcessing() const override { return false; }
    void AfterLevelLoaded() override {}
    void BeforeLevelUnloaded() override {}
    bool IsEnough(const definitions::Price& price) override {
        return Coins() >= AmountOf(price) && price != tooMuch;
    }
    void SubscribeEnoughChanged(Lifetime&, const definitions::Price&, Callback<void(bool)>) override {}
    Promise<> Pay(definitions::Price price) {
        if (!IsEnough(price)) {
            Deferred<> refused;
            refused.Fail(std::runtime_error("not enough"));
            return refused.Get();
        }
        _game.Replace<world::SoftCurrency>(Coins() - AmountOf(price));
        paid.push_back(std::move(price));
        return {};
    }
    Promise<> Process(definitions::Reward reward, Entity, definitions::RewardViewOptions) override {
        if (LookOf(*reward).counter == definitions::Counter::Coins) {
            _game.Replace<world::SoftCurrency>(Coins() + BigInt(definitions::AmountOf(*reward)));
        }
        granted.push_back(std::move(reward));
        return granting;
    }
    Promise<std::string> GetLabel(definitions::Price price) override {
        return foundation::ToShortString(AmountOf(price));
    }
    Promise<std::string> GetLabel(definitions::Reward) override { return std::string(); }

    std::vector<definitions::Price> paid;
    definitions::RewardList granted;
    definitions::Price tooMuch;  // whatever the player has
    Promise<> granting;          // done, unless a test lets it take time

private:
    BigInt Coins() const { return _game.Get<world::SoftCurrency>().value; }
    static BigInt AmountOf(const definitions::Price& price) {
        const auto* soft = dynamic_cast<const definitions::SoftCurrencyPrice*>(price.get());
        return soft ? ToBigInteger(soft->amount) : BigInt();
    }

    world::GameWorld& _game;
};

class CoinPurchases final : public IPurchaseTracker {
public:
    CoinPurchases(CoinFinance& finance, ISaver& saver) : _finance(finance), _saver(saver) {}

    Promise<Deal> Buy(Purchase purchase) override {
        const auto isEnough = [this](const definitions::Price& price) { return _finance.IsEnough(price); };
        if (!std::ranges::all_of(purchase.prices, isEnough)) {
            return Deal::Refused;
        }
        for (const definitions::Price& price : purchase.prices) {
            _finance.Pay(price);
        }
        if (purchase.give) {
            purchase.give();
        }
        return Grant({.reward = std::move(purchase.reward)});
    }
    Promise<Deal> Grant(Gift gift) override {
        if (gift.mark) {
            gift.mark();
        }
        if (gift.reward && _finance.Process(gift.reward, gift.context, gift.options).Failed()) {
            gift.takeBack();
            return Deal::Failed;
        }
        _saver.Save(true);
        return Deal::Done;
    }

private:
    CoinFinance& _finance;
    ISaver& _saver;
};

// Stands in for the notices and the campaign, as far as a level needs them.
class NoFeatures final : public INotices, public ICampaign {
public:
    void AddToQueue(const definitions::BaseBuildingModel&) override {}
    void AddToQueue(CustomNoticeModel notice) override { notices.push_back(std::move(notice)); }
    void AddToQueue(WelcomeBackNoticeRewardModel) override {}
    void AddToQueue(AdsBoosterNoticeRewardModel) override {}
    const std::vector<const definitions::LevelModel*>& CampaignLevels() const override { return cities; }
    int CampaignLevelIndex() const override { return city; }

    std::vector<CustomNoticeModel> notices;
    std::vector<const definitions::LevelModel*> cities;
    int city = 0;
};

class Level {
public:
    Level() : game(_worlds.news), finance(game), purchases(finance, profile), _scope("Level") {
        static shell::DefinitionsHolder& definitions = LoadDefinitions();
        _scope.Give(game).Give(_input).Give(_visuals).Give(_worlds).Give(definitions);
        _scope.Give<IFinanceProcessor>(finance).Give<IRandom>(_random);
        _scope.Give<ILocations>(profile).Give<ISaver>(profile).Give<world::ISaveGate>(profile);
        _scope.Give<IPurchaseTracker>(purchases).Give<INotices>(features).Give<ICampaign>(features).Give(
            _texts);
        for (const definitions::LevelModel& city : definitions.All<definitions::LevelModel>()) {
            if (city.levelType == definitions::LevelType::Campaign) {
                features.cities.push_back(&city);
            }
        }
        _scope.Add(world::Classes()).Add(Classes()).Add<LevelsService>();
    }

    // Changes made to the world before this count as loaded from a save.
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
    static BigInt Stock(Entity holder) { return world::ValueOf<world::AccumulatedProduct>(holder); }

private:
    world::EcsWorlds _worlds;

public:
    world::GameWorld game;
    NoProfile profile;
    CoinFinance finance;
    CoinPurchases purchases;
    NoFeatures features;

private:
    static shell::DefinitionsHolder& LoadDefinitions() {
        static shell::DefinitionsHolder definitions(shell::GameTables(), definitions::DataTypes());
        definitions.Load(Folder::Documents());
        return definitions;
    }

    world::InputWorld _input;
    world::VisualsWorld _visuals;
    Random _random{1};
    Clock _clock;
    Background _background;
    Preferences _preferences{Folder(""), _background, _clock};
    Localisation _texts{ReadText(Folder::Assets(), "texts/texts.csv"), _preferences};

protected:
    Scope _scope;  // for tests that add to it before the start
};

}  // namespace economy
