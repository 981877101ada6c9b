#pragma once

#include "definitions/Prices.h"
#include "engine/core/Failure.h"
#include "engine/core/Type.h"

#include <stdexcept>

namespace economy {

// The player can't pay and has been told so. The flow that asked for the payment simply ends.
class InsufficientlyException final : public std::runtime_error, public QuietFailure {
public:
    explicit InsufficientlyException(definitions::Price unpaid)
        : std::runtime_error("Not insufficiently " + NameOf(*unpaid)), price(std::move(unpaid)) {}

    const definitions::Price price;

private:
    static std::string NameOf(const definitions::IPrice& price) { return ShortNameOf(typeid(price)); }
};

}  // namespace economy
