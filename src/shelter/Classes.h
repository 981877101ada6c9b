#pragma once

class TypeList;

namespace shelter {

// The classes of the shelter's rules, for its scope.
TypeList Classes();

}  // namespace shelter
