#include "quests/Classes.h"

#include "engine/core/Type.h"

TypeList quests::Classes() { return {}; }

TypeList quests::Components() { return {}; }
