#include "ui/EnterSettingsView.h"

#include "engine/stage/Button.h"
#include "ui/BadgeController.h"

namespace ui {

void EnterSettingsView::Visit(Fields& f) { f("settingsBtn", settingsBtn)("badge", _badge); }

void EnterSettingsView::EnableBadge(bool isEnabled) { _badge->SetState(isEnabled); }

}  // namespace ui

template<>
Type Describe<ui::EnterSettingsView>() {
    return Class<ui::EnterSettingsView>("Ui.EnterSettingsView");
}
