#pragma once

#include <array>
#include <string>

namespace definitions {
struct CollectionModel;
}

// The bonus of a collection: how much it changes in the buildings of its goods, once it was assembled so many
// times. The systems of the collections write it there.
namespace economy {

// A factor for a duration, for what a building earns or for a price. 1 while there is no effect.
float GetCollectionEffect(const definitions::CollectionModel& collection, int collectedCount);

// "+50%", and "-20%" for a price.
std::string GetCollectionEffectValue(const definitions::CollectionModel& collection, int collectedCount);

// Before the next time it is assembled and after it. Before the first time there is nothing.
std::array<std::string, 2> GetFromToEffectValues(const definitions::CollectionModel& collection,
                                                 int collectedCount);
std::string GetCollectionEffectChange(const definitions::CollectionModel& collection, int collectedCount);

}  // namespace economy
