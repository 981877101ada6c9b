#pragma once

#include <array>
#include <string>

namespace definitions {
struct CollectionModel;
}

// How strong the bonus of a collection is, once it was assembled so many times, and how players read that.
// CollectionSystems.cpp gives it to the buildings.
namespace economy {

// A factor for a duration, for what a building earns or for a price. 1 while there is no effect.
float GetCollectionEffect(const definitions::CollectionModel& collection, int collectedCount);

// "+50%", and "-20%" for a price.
std::string GetCollectionEffectValue(const definitions::CollectionModel& collection, int collectedCount);

// Before the next time it is assembled and after it, with as many digits as show a difference. Before the
// first time there is nothing.
std::array<std::string, 2> GetFromToEffectValues(const definitions::CollectionModel& collection,
                                                 int collectedCount);
std::string GetCollectionEffectChange(const definitions::CollectionModel& collection, int collectedCount);

}  // namespace economy
