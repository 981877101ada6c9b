#pragma once

#include "economy/IFinanceProcessor.h"

// Pays and grants nothing, and notes what it was asked for.
struct FakeFinance final : economy::IFinanceProcessor {
    bool IsPurchaseProcessing() const override { return false; }
    Promise<> AfterLevelLoaded() override { return {}; }
    void BeforeLevelUnloaded() override {}
    bool IsEnough(const definitions::Price&) override { return true; }
    void SubscribeEnoughChanged(Lifetime&, const definitions::Price&, Callback<void(bool)>) override {}
    Promise<> Process(definitions::Price price) override {
        paid = std::move(price);
        return payment;
    }
    Promise<> Process(definitions::Reward reward, Entity, definitions::RewardViewOptions) override {
        granted = std::move(reward);
        return {};
    }
    Promise<std::string> GetLabel(definitions::Price price) override {
        const auto* gems = dynamic_cast<const definitions::HardCurrencyPrice*>(price.get());
        return gems ? std::to_string(static_cast<int>(gems->amount)) : "price";
    }
    Promise<std::string> GetLabel(definitions::Reward reward) override { return reward->ToString(); }

    using IFinanceProcessor::Process;

    Promise<> payment;
    definitions::Price paid;
    definitions::Reward granted;
};
