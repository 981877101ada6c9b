#pragma once

#include "economy/IFinanceProcessor.h"

namespace economy {

// Takes and gives nothing, and every price can be paid: for trying out parts of the game without an economy.
// A class that needs an IFinanceProcessor never gets this one.
class FinanceProcessorMock : public IFinanceProcessor {
public:
    bool IsPurchaseProcessing() const override { return false; }
    void AfterLevelLoaded() override {}
    void BeforeLevelUnloaded() override {}
    bool IsEnough(const definitions::Price&) override { return true; }
    void SubscribeEnoughChanged(Lifetime&, const definitions::Price&, Callback<void(bool)>) override {}
    Promise<> Process(definitions::Reward, Entity, definitions::RewardViewOptions) override { return {}; }

    // Labels are the names of the classes.
    Promise<std::string> GetLabel(definitions::Price price) override;
    Promise<std::string> GetLabel(definitions::Reward reward) override;
};

}  // namespace economy
