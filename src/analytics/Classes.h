#pragma once

class TypeList;

namespace analytics {

// The classes of this room, for the scopes.
TypeList Classes();

}  // namespace analytics
