#pragma once

class TypeList;

namespace shop {

// The classes of this room, for the level's scope.
TypeList Classes();

}  // namespace shop
