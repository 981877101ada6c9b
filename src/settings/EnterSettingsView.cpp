#include "settings/EnterSettingsView.h"

#include "engine/stage/Button.h"
#include "ui/BadgeController.h"

namespace settings {

void EnterSettingsView::Visit(Fields& f) { f("settingsBtn", settingsBtn)("badge", _badge); }

void EnterSettingsView::EnableBadge(bool isEnabled) { _badge->SetState(isEnabled); }

}  // namespace settings

template<>
Type Describe<settings::EnterSettingsView>() {
    return Class<settings::EnterSettingsView>("Settings.EnterSettingsView");
}
