#pragma once

#include "engine/core/Signal.h"
#include "ui/OnOffToggle.h"

#include <string_view>
#include <vector>

class Button;
class Label;

namespace ui {

// A switch or a tab. A tap doesn't turn it: the listener does that.
class SettingsToggleButton final : public OnOffToggle {
public:
    void Visit(Fields& f);

    Signal<> clicked;

    void SetTerm(std::string_view term);
    void SetInteractable(bool interactable);

private:
    void Created() override;
    void Disabled() override;

    Ref<Button> _button;
    std::vector<Ref<Label>> _text;
};

}  // namespace ui
