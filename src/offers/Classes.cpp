#include "offers/Classes.h"

#include "engine/core/Type.h"

namespace offers {

class DailyBonusGameState;

}  // namespace offers

TypeList offers::Classes() { return TypeList().Add<DailyBonusGameState>(); }

TypeList offers::Components() { return {}; }
