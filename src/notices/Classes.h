#pragma once

class TypeList;

namespace notices {

// The classes of this room, for the scopes.
TypeList Classes();

// The components that view files may name.
TypeList Components();

}  // namespace notices
