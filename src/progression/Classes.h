#pragma once

class TypeList;

namespace progression {

// The classes of this room that scopes are made of.
TypeList Classes();

}  // namespace progression
