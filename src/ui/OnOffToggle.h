#pragma once

#include "engine/stage/Component.h"

#include <optional>

class Fields;

namespace ui {

// Shows one of two objects: what is on, or what is off. While it is in sight it turns by the clips "on" and
// "off" of its object.
class OnOffToggle : public Component {
public:
    void Visit(Fields& f);

    void SetInitialToggleState(bool isToggleOn);

protected:
    void Disabled() override { _isSeen = false; }

private:
    void LateUpdate(float) override { _isSeen = true; }

    Ref<Object> _toggleOnContainer;
    Ref<Object> _toggleOffContainer;
    std::optional<bool> _isOn;
    bool _isSeen = false;  // not yet in the frame in which its window is filled
};

}  // namespace ui
