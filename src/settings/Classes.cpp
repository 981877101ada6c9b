#include "settings/Classes.h"

#include "engine/core/Type.h"

namespace settings {

class EnterSettingsView;
class SettingsController;

}  // namespace settings

TypeList settings::Classes() { return TypeList().Add<SettingsController>(); }

TypeList settings::Components() { return TypeList().Add<EnterSettingsView>(); }
