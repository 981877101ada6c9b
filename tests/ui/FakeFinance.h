#pragma once

#include "economy/FinanceProcessorMock.h"

// Says how many gems something costs.
struct FakeFinance final : economy::FinanceProcessorMock {
    using FinanceProcessorMock::GetLabel;
    Promise<std::string> GetLabel(definitions::Price price) override {
        const auto* gems = dynamic_cast<const definitions::HardCurrencyPrice*>(price.get());
        return gems ? std::to_string(static_cast<int>(gems->amount)) : FinanceProcessorMock::GetLabel(price);
    }
};
