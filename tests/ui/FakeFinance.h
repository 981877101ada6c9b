#pragma once

#include "economy/IFinanceProcessor.h"

// Pays and grants nothing.
struct FakeFinance final : economy::IFinanceProcessor {
    bool IsPurchaseProcessing() const override { return false; }
    Promise<> AfterLevelLoaded() override { return {}; }
    void BeforeLevelUnloaded() override {}
    bool IsEnough(const definitions::Price&) override { return true; }
    void SubscribeEnoughChanged(Lifetime&, const definitions::Price&, Callback<void(bool)>) override {}
    Promise<> Process(definitions::Reward, Entity, definitions::RewardViewOptions) override { return {}; }
    Promise<std::string> GetLabel(definitions::Price price) override {
        const auto* gems = dynamic_cast<const definitions::HardCurrencyPrice*>(price.get());
        return gems ? std::to_string(static_cast<int>(gems->amount)) : "price";
    }
    Promise<std::string> GetLabel(definitions::Reward reward) override { return reward->ToString(); }
};
