#pragma once

#include "engine/stage/Component.h"

#include <optional>

class Fields;

namespace ui {

// Shows one of two objects: one for on, the other for off. While it is in sight, it plays the clip "on" or
// "off" of its object when it turns.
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
    bool _isSeen = false;  // still false in the frame in which its window is filled
};

}  // namespace ui
