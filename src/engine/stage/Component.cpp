#include "engine/stage/Component.h"

#include "engine/stage/Stage.h"

Component::Component() = default;
Component::~Component() = default;

void Component::Update(float) { _updates = false; }
void Component::LateUpdate(float) { _lateUpdates = false; }
void Component::LayoutDone() { _layouts = false; }

void Component::SetOn(bool on) {
    if (_on != on) {
        _on = on;
        Stage::SetEnabled(*this, _created && _on && _owner->ActiveInHierarchy());
    }
}
