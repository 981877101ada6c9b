#pragma once

class TypeList;

namespace collections {

// Those that view files name.
TypeList Components();

}  // namespace collections
