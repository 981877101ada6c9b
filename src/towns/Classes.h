#pragma once

class TypeList;

namespace towns {

// The classes of this room, for the scopes.
TypeList Classes();

}  // namespace towns
