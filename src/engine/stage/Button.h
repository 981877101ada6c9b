#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Touch.h"

#include <string>

// Something to tap. It gives a little under the finger, and springs back.
class Button final : public Component, public ITouchable {
public:
    static constexpr float heldAfter = .5f;

    std::string sound = "button";  // of a click

    Signal<> clicked;
    Signal<> held;  // once, after the finger has rested on it; no click follows

    // One that can't be tapped shows its other picture and greyed texts.
    void SetInteractable(bool interactable);
    bool IsInteractable() const { return _interactable; }

    // What a tap does; for tests and for keys that stand for a button.
    void Click();

private:
    bool TakesTouch() const override { return true; }  // a grey one too: nothing behind it is meant
    void Pressed(const Finger& finger) override;
    void Released(const Finger& finger, bool over) override;
    void TouchLost() override { _pressed = false; }
    void Disabled() override;
    void Update(float deltaTime) override;

    bool _interactable = true;
    bool _pressed = false;
    float _pressedFor = 0;
    float _given = 0;  // how far it has given way, from 0 to 1
    float _speed = 0;
};
