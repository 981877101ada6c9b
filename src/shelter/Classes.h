#pragma once

class TypeList;

namespace shelter {

// The classes of the shelter's rules, for its scope.
TypeList Classes();

// Those that show it there, after the rules.
TypeList ScreenClasses();

// Those that the farm has for it: the way there.
TypeList FarmClasses();

// Those that view files name.
TypeList Components();

}  // namespace shelter
