#pragma once

class TypeList;

namespace states {

// The states of this room and what runs them, for the level's scope.
TypeList States();

}  // namespace states
