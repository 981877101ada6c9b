#include "ui/SettingsToggleButton.h"

#include "engine/motion/Puppet.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

void SettingsToggleButton::Visit(Fields& f) {
    OnOffToggle::Visit(f);
    f("button", _button)("text", _text);
}

void SettingsToggleButton::Created() {
    _button->clicked.Subscribe(life, [this] { clicked.Raise(); });
}

void SettingsToggleButton::Turn(bool isOn) {
    const bool flips = isOn != IsOn() && Owner().ActiveInHierarchy();
    SetInitialToggleState(isOn);
    if (auto* player = Owner().Find<IClipPlayer>(); player && flips) {
        player->PlayClip(isOn ? "on" : "off");
    }
}

void SettingsToggleButton::SetTerm(std::string_view term) {
    for (const Ref<Label>& label : _text) {
        label->SetTerm(term);
    }
}

void SettingsToggleButton::SetInteractable(bool interactable) { _button->SetInteractable(interactable); }

void SettingsToggleButton::Disabled() {
    OnOffToggle::Disabled();
    if (_button) {  // not when both are destroyed
        SetInteractable(true);
    }
}

}  // namespace ui

template<>
Type Describe<ui::SettingsToggleButton>() {
    return Class<ui::SettingsToggleButton>("Ui.SettingsToggleButton");
}
