#include "ui/OnOffToggle.h"

#include "engine/stage/IClipPlayer.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

void OnOffToggle::Visit(Fields& f) {
    f("toggleOnContainer", _toggleOnContainer)("toggleOffContainer", _toggleOffContainer);
}

void OnOffToggle::SetInitialToggleState(bool isToggleOn) {
    _toggleOnContainer->SetActive(isToggleOn);
    _toggleOffContainer->SetActive(!isToggleOn);
    const bool turns = _isSeen && _isOn == !isToggleOn;
    _isOn = isToggleOn;
    const std::string_view clip = isToggleOn ? "on" : "off";
    if (IClipPlayer* moves = turns ? FindPlayer(Owner(), clip) : nullptr) {
        moves->PlayClip(clip);
    }
}

}  // namespace ui

template<>
Type Describe<ui::OnOffToggle>() {
    return Class<ui::OnOffToggle>("Ui.OnOffToggle");
}
