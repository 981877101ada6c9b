#pragma once

class TypeList;

namespace states {

// The classes of this room, for the level's scope.
TypeList Classes();

}  // namespace states
