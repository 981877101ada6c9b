#include "engine/stage/Button.h"

#include "engine/device/Sounds.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"
#include "engine/stage/Object.h"
#include "engine/stage/Stage.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float dip = .05f;  // how much a pressed button shrinks
constexpr float lip = 4;     // how deep its face sinks

}  // namespace

void Button::SetInteractable(bool interactable) {
    _interactable = interactable;
    for (Label* label : Owner().FindAllInChildren<Label>(Object::Inactive::Include)) {
        label->greyed = !interactable;
    }
    if (Image* image = Owner().Find<Image>()) {
        image->SetDisabled(!interactable);
    }
}

void Button::Click() {
    if (!IsEnabled()) {
        return;
    }
    if (!_interactable) {
        Refuse();
        return;
    }
    if (Sounds* sounds = Owner().OnStage().sounds; sounds && !sound.empty()) {
        sounds->Play(sound);
    }
    clicked.Raise();
}

void Button::Pressed(const Finger&) {
    _touched = true;
    _pressed = _falls = _interactable;
    _pressedFor = 0;
}

void Button::Released(const Finger&, bool over) {
    _touched = false;
    if (std::exchange(_pressed, false)) {
        if (over) {
            Click();
        }
    } else if (over && !_interactable) {
        Refuse();
    }
}

void Button::Refuse() {
    if (Stage& stage = Owner().OnStage(); !refusal.empty()) {
        if (stage.sounds) {
            stage.sounds->Play(refusal);
        }
        stage.refused.Raise(refusal);
    }
    refused.Raise();
}

void Button::Disabled() {
    _touched = _pressed = _falls = false;
    _given = _speed = 0;
    Pose();
}

void Button::Pose() {
    Owner().pose.scale = Vec2{1, 1} * (1 - dip * _given);
    if (_sunk != (_given > .5f)) {
        _sunk = !_sunk;
        Sink(Owner());
    }
}

void Button::Sink(Object& object) const {
    Image* const face = object.Find<Image>();
    const bool sinks = face && face->SetPressed(_sunk);
    for (const std::unique_ptr<Object>& child : object.Children()) {
        if (sinks) {
            child->pose.position.y = _sunk ? -lip : 0;
        } else {
            Sink(*child);
        }
    }
}

void Button::Update(float deltaTime) {
    if (_pressed && held.HasSubscribers()) {
        _pressedFor += deltaTime;
        if (_pressedFor >= heldAfter) {
            _pressed = false;
            held.Raise();
            return;
        }
    }
    const float wanted = _pressed || _falls ? 1 : 0;
    if (_given == wanted && _speed == 0) {
        return;
    }
    // A spring, a little too weakly damped to stop at once. Small steps keep it steady in a slow frame.
    constexpr float stiffness = 900;
    constexpr float damping = 32;
    for (float rest = std::min(deltaTime, .1f); rest > 0; rest -= .008f) {
        const float step = std::min(rest, .008f);
        _speed += ((wanted - _given) * stiffness - _speed * damping) * step;
        _given += _speed * step;
    }
    if (std::abs(_given - wanted) < .002f && std::abs(_speed) < .02f) {
        _given = wanted;
        _speed = 0;
    }
    _falls = _falls && _given < .95f;
    Pose();
}
