#include "economy/FinanceNews.h"

#include "engine/core/Type.h"

template<>
Type Describe<economy::FinanceNews>() {
    return Class<economy::FinanceNews>("Economy.FinanceNews");
}
