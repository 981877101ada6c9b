#pragma once

class TypeList;

namespace chests {

// The classes of this room, for the scopes.
TypeList Classes();

// Those that view files name.
TypeList Components();

}  // namespace chests
