#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Touch.h"

#include <string>

// Something to tap. It gives a little under the finger, and springs back; even the shortest tap presses it
// all the way down. If its face stands on a lip, the face sinks onto it with everything written there.
class Button final : public Component, public ITouchable {
public:
    static constexpr float heldAfter = .5f;  // seconds until a finger on the button counts as holding it

    std::string sound = "button";  // of a tap; empty where it stands in for another button
    std::string refusal;     // the sound of a tap while it can't be used, as when its price can't be paid
    bool leadsBack = false;  // it only leads back or onward: the back key taps it when it lies on top

    Signal<> clicked;
    Signal<> refused;  // a tap while it can't be used
    Signal<> held;     // once, after the finger has rested on it; no click follows

    // A button that can't be tapped shows its other picture and greyed-out texts.
    void SetInteractable(bool interactable);
    bool IsInteractable() const { return _interactable; }
    bool CanBeTapped() const { return IsEnabled() && _interactable; }

    bool IsTouched() const { return _touched; }  // a finger rests on it, even after `held`

    // Does what a tap does; for tests, and for anything that stands in for this button.
    void Click();

private:
    bool TakesTouch() const override { return true; }  // a greyed-out one too: no tap goes through it
    bool LeadsBack() const override { return leadsBack; }
    void Pressed(const Finger& finger) override;
    void Released(const Finger& finger, bool over) override;
    void TouchLost() override { _pressed = _touched = false; }
    void Refuse();
    void Pose();
    void Sink(Object& object) const;
    void Disabled() override;
    void Update(float deltaTime) override;

    bool _interactable = true;
    bool _touched = false;
    bool _pressed = false;
    bool _falls = false;  // has not been all the way down yet
    bool _sunk = false;
    float _pressedFor = 0;
    float _given = 0;  // how far it has given way, from 0 to 1
    float _speed = 0;
};
