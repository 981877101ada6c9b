#pragma once

class TypeList;

namespace shelter {

// The classes of the shelter's rules, for its scope.
TypeList Classes();

// The classes that show the shelter; they come after the rules.
TypeList ScreenClasses();

// The classes that the farm has for the way to the shelter.
TypeList FarmClasses();

// The classes that are named in view files.
TypeList Components();

}  // namespace shelter
