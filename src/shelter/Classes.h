#pragma once

class TypeList;

namespace shelter {

// The classes of the shelter, for its own scope.
TypeList Classes();

// Those that the farm has for it: the way there.
TypeList FarmClasses();

// Those that view files name.
TypeList Components();

}  // namespace shelter
