#pragma once

#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "definitions/Types.h"
#include "economy/FinanceProcessor.h"
#include "economy/FinanceTable.h"
#include "economy/IFinanceScreens.h"
#include "economy/IInappGoods.h"
#include "economy/LevelsService.h"
#include "economy/NoProfile.h"
#include "engine/core/Clock.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "shell/DefinitionTable.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"

#include <gtest/gtest.h>

namespace economy {

using definitions::Price;
using definitions::Reward;

using Notes = std::vector<std::string>;

// Writes down what finance asks the rest of the game to do.
class Outside final : public NoProfile, public IFinanceScreens, public IInappGoods {
public:
    void Save(bool needsNotify) override {
        if (_holders == 0) {
            Note(needsNotify ? "save" : "quiet save");
        }
        _savesLater = _holders > 0;
    }
    void SaveWithoutTown(bool needsNotify) override {
        Note(needsNotify ? "save without town" : "quiet save without town");
    }
    std::shared_ptr<void> HoldSaves() override {
        ++_holders;
        return {this, [](Outside* it) {
                    if (--it->_holders == 0 && it->_savesLater) {
                        it->Save(true);
                    }
                }};
    }
    Promise<bool> SaveAll() override {
        Note(canSave ? "save all" : "can't save all");
        return canSave;
    }
    void RegisterInApp(const definitions::InAppModel& product) override {
        Note("register " + product.inAppBundleId);
    }

    Promise<> NotifyInsufficient(Price) override {
        Note("can't pay");
        return {};
    }
    void ShowPurchaseRunning(bool isRunning) override { isThrobberShown = isRunning; }
    Promise<> FarmShown() const override { return farmShown; }
    void QueueNotice(const Reward& reward) override { Note("notice " + reward->ToString()); }
    Promise<> ShowNotices() override { return {}; }

    bool CanOpenChests() const override { return canOpenChests; }
    Promise<> OpenChest(Chest chest, Entity, definitions::RewardViewOptions) override {
        Note("open " + Contents(*chest));
        if (!chestClosed.Get().Pending()) {
            chestClosed = Deferred<>();
        }
        return chestClosed.Get();
    }

    Reward SoldFor(const std::string& productId) const override {
        return productId == "gems" ? sold : nullptr;
    }
    void Sold(const std::string& productId) override { Note("sold " + productId); }

    void Note(std::string line) { _lines.push_back(std::move(line)); }
    Notes Take() { return std::exchange(_lines, {}); }

    Reward sold;  // in the shop
    bool canSave = true;
    bool isThrobberShown = false;
    bool canOpenChests = true;
    Deferred<> chestClosed;
    Promise<> farmShown;

private:
    static std::string Contents(const definitions::ChestReward& chest) {
        std::string text = chest.viewId;
        for (const Reward& reward : chest.additionalRewards) {
            text += ", " + reward->ToString();
        }
        return text;
    }

    Notes _lines;
    int _holders = 0;
    bool _savesLater = false;
};

// A level with money and nothing but finance.
class FinanceTest : public testing::Test {
protected:
    // Takes further classes, and a function that gives the scope what they need.
    explicit FinanceTest(const TypeList& others = {}, const Callback<void(Scope&)>& give = {}) {
        data.Replace("InApps", R"([{"InAppBundleId": "gems", "InAppBundleIdChina": "gems.cn"}])");
        data.Replace("Levels", R"([{"id": 1, "levelType": "Campaign"}])");
        worlds.InitializeGameWorlds();
        scope.Give(worlds).Give(texts);
        scope.Give<ISaver>(outside).Give<IFinanceScreens>(outside).Give<ILocations>(outside);
        scope.Give<IInappGoods>(outside);
        scope.Give<IRandom>(random).Give(data).Give(clock).Give(preferences);
        scope.Give<IDeviceClock>(deviceClock);
        if (give) {
            give(scope);
        }
        scope.Add<LevelsService>().Add(FinanceClasses()).Add(others).Start();
        finance = &scope.Get<FinanceProcessor>();
        finance->AfterLevelLoaded();
    }
    ~FinanceTest() override { EndFrame(); }

    world::GameWorld& Game() { return *worlds.Game(); }

    std::string ErrorOf(const Promise<>& promise) { return promise.Failed() ? TextOf(promise.Error()) : ""; }

    Promise<> Pay(Price price) { return finance->PayFor({std::move(price)}, nullptr); }

    // Writes down when the price can be paid, and when it no longer can.
    void Watch(const Price& price, const std::string& name) {
        finance->SubscribeEnoughChanged(life, price, [this, name](bool isEnough) {
            outside.Note(name + (isEnough ? " can be paid" : " can't be paid"));
        });
    }

    TempFolder temp;
    Background background;
    Clock clock;
    FakeDeviceClock deviceClock;
    Preferences preferences{temp.folder, background, clock};
    Localisation texts{"Term,English\nStarter,Starter pack\n", preferences};
    static constexpr shell::DefinitionTable tables[] = {shell::List<definitions::InAppModel>("InApps"),
                                                        shell::List<definitions::LevelModel>("Levels")};
    shell::DefinitionsHolder data{tables, definitions::DataTypes()};
    Random random{1};
    world::EcsWorlds worlds;
    Outside outside;
    Scope scope{"the application"};
    FinanceProcessor* finance = nullptr;
    Lifetime life;
};

}  // namespace economy
