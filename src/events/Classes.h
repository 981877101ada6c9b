#pragma once

class TypeList;

namespace events {

// The classes of this room, for the scopes.
TypeList Classes();

}  // namespace events
