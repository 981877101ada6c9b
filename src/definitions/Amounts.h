#pragma once

#include "engine/core/Fields.h"

// Fields that say how much a player gets or pays. In the data, none may be below 0.
namespace definitions {

template<class Number>
Fields& VisitGift(Fields& f, std::string_view name, Number& amount) {
    f(name, amount).Check(name, amount >= 0, "would take from the player");
    return f;
}

template<class Number>
Fields& VisitPrice(Fields& f, std::string_view name, Number& amount) {
    f(name, amount).Check(name, amount >= 0, "would pay the player");
    return f;
}

}  // namespace definitions
