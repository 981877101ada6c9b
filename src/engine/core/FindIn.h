#pragma once

#include <algorithm>

// The first element with this value, or the first that fits. Null if there is none:
// `FindIn(levels, id, &LevelModel::id)`.
template<class List, class Value, class Projection>
auto* FindIn(List& list, const Value& value, Projection projection) {
    const auto found = std::ranges::find(list, value, projection);
    return found == std::ranges::end(list) ? nullptr : &*found;
}

template<class List, class Fits>
auto* FindIn(List& list, Fits fits) {
    const auto found = std::ranges::find_if(list, fits);
    return found == std::ranges::end(list) ? nullptr : &*found;
}
