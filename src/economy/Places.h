#pragma once

#include "engine/core/Geometry.h"

#include <cstddef>
#include <optional>

namespace definitions {
struct Valley;
}
namespace shell {
class DefinitionsHolder;
}

namespace economy {

class LevelsService;

// Where the buildings of a level stand, and the road on which the cart gets to them.
class Places {
public:
    explicit Places(const definitions::Valley& valley);
    Places(const shell::DefinitionsHolder& definitions, const LevelsService& levels);  // of the current level

    Vec2 PlaceOf(Vec2i cell) const;
    std::optional<Vec2i> StopOf(int buildingNumber) const;  // none if the cart passes the building by

    // The neighbouring cell of the road that is nearest to the target.
    std::optional<Vec2i> NextCell(Vec2i from, Vec2i target) const;

    float RoadLength() const;  // from the barn's stop to the end
    float WayTo(int buildingNumber) const;

    Vec2 MoneyPlaceOf(int buildingNumber) const;  // where its coins rise

private:
    float LengthOf(std::size_t cells) const;  // of the road's first cells

    const definitions::Valley* _valley;  // null for a level without one
};

}  // namespace economy
