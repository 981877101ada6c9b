#pragma once

class TypeList;

namespace economy {

// The systems and services of this room that live as long as a level.
TypeList Systems();

}  // namespace economy
