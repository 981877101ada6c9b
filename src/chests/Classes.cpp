#include "chests/Classes.h"

#include "engine/core/Type.h"

TypeList chests::Classes() { return {}; }

TypeList chests::Components() { return {}; }
