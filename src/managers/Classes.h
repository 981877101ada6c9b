#pragma once

class TypeList;

namespace managers {

// Those that view files name.
TypeList Components();

}  // namespace managers
