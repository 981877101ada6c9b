#include "managers/Classes.h"

#include "engine/core/Type.h"

namespace managers {

class UpgradeManagerNoticeView;

}  // namespace managers

TypeList managers::Classes() { return {}; }

TypeList managers::Components() { return TypeList().Add<UpgradeManagerNoticeView>(); }
