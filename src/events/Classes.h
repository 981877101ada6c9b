#pragma once

class TypeList;

namespace events {

// The classes of this room, for the scopes.
TypeList Classes();

// Those that view files name.
TypeList Components();

}  // namespace events
