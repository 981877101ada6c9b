#pragma once

class TypeList;

namespace collections {

// The classes of this room, for the scopes.
TypeList Classes();

// Those named in view files.
TypeList Components();

}  // namespace collections
