#pragma once

class TypeList;

namespace towns {

// The classes of this room, for the scopes.
TypeList Classes();

// Those that view files name.
TypeList Components();

}  // namespace towns
