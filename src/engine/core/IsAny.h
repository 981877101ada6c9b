#pragma once

// Whether an object is one of these: `IsAny<PieCurrencyReward, EventPieCurrencyReward>(reward)`. It can stand
// in a table of functions, too.
template<class... T, class Base>
bool IsAny(const Base& object) {
    return (dynamic_cast<const T*>(&object) || ...);
}
