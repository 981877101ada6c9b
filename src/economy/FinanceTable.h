#pragma once

#include "engine/core/Type.h"

#include <vector>

namespace economy {

struct FinanceLine {
    const Type& handled;  // a class of prices or of rewards
    const Type& processor;
};

// Which processor takes each price and grants each reward. Only the exact class counts.
const std::vector<FinanceLine>& FinanceTable();

// The classes of finance, which live as long as the application.
TypeList FinanceClasses();

}  // namespace economy
