#pragma once

#include <array>
#include <string>

namespace definitions {
struct CollectionModel;
}

// How strong the bonus of a collection is, by how often it was assembled, and how players read it.
// CollectionSystems.cpp gives the bonus to the buildings.
namespace economy {

// A factor for a duration, for what a building earns or for a price. 1 while there is no effect.
float GetCollectionEffect(const definitions::CollectionModel& collection, int collectedCount);

// "+50%", and "-20%" for a price.
std::string GetCollectionEffectValue(const definitions::CollectionModel& collection, int collectedCount);

// The values before and after the next time it is assembled, with enough digits to show a difference. The
// first is empty if it was never assembled.
std::array<std::string, 2> GetFromToEffectValues(const definitions::CollectionModel& collection,
                                                 int collectedCount);
std::string GetCollectionEffectChange(const definitions::CollectionModel& collection, int collectedCount);

}  // namespace economy
