#pragma once

class TypeList;

namespace world {

// The classes of this room that live as long as a level.
TypeList Classes();

}  // namespace world
