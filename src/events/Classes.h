#pragma once

class TypeList;

namespace events {

// The classes of this room, for the scopes.
TypeList Classes();

// The components that view files may name.
TypeList Components();

}  // namespace events
