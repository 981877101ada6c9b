#include "ui/OnOffToggle.h"

#include "engine/stage/ViewFiller.h"

namespace ui {

void OnOffToggle::Visit(Fields& f) {
    f("toggleOnContainer", _toggleOnContainer)("toggleOffContainer", _toggleOffContainer);
}

void OnOffToggle::SetInitialToggleState(bool isToggleOn) {
    _toggleOnContainer->SetActive(isToggleOn);
    _toggleOffContainer->SetActive(!isToggleOn);
}

bool OnOffToggle::IsOn() const { return _toggleOnContainer->ActiveSelf(); }

}  // namespace ui

template<>
Type Describe<ui::OnOffToggle>() {
    return Class<ui::OnOffToggle>("Ui.OnOffToggle");
}
