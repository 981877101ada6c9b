#pragma once

class TypeList;

namespace world {

// The systems of this room, for the level's scope.
TypeList Systems();

}  // namespace world
