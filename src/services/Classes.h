#pragma once

class TypeList;

namespace services {

// The classes of this room, for the scopes.
TypeList Classes();

// The classes that are named in view files.
TypeList Components();

}  // namespace services
