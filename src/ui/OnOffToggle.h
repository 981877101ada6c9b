#pragma once

#include "engine/stage/Component.h"

class Fields;

namespace ui {

// Shows one of two objects: what is on, or what is off.
class OnOffToggle : public Component {
public:
    void Visit(Fields& f);

    void SetInitialToggleState(bool isToggleOn);
    bool IsOn() const;

private:
    Ref<Object> _toggleOnContainer;
    Ref<Object> _toggleOffContainer;
};

}  // namespace ui
