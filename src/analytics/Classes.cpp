#include "analytics/Classes.h"

#include "engine/core/Type.h"

TypeList analytics::Classes() { return {}; }
