#pragma once

class TypeList;

namespace managers {

// The classes of this room, for the scopes.
TypeList Classes();

// Those that view files name.
TypeList Components();

}  // namespace managers
