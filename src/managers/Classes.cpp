#include "managers/Classes.h"

#include "engine/core/Type.h"

namespace managers {

class UpgradeManagerNoticeView;

}  // namespace managers

TypeList managers::Components() { return TypeList().Add<UpgradeManagerNoticeView>(); }
