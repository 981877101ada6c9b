#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Signal.h"
#include "engine/stage/Component.h"
#include "engine/stage/LateTaps.h"
#include "engine/stage/Ref.h"

#include <vector>

class Object;
class Sight;

// One finger on the glass, or the mouse while its button is down. Places are on the screen.
struct Finger {
    int id;
    Vec2 start;
    Vec2 position;
    Vec2 before;  // where it was in the last frame
    float seconds;
    bool overUi;  // it came down on something solid in the interface, or on something to tap in the world
    bool lifted;  // this is its last frame
    bool drags;   // it has moved too far for a tap, wherever it is now
};

// A component that fingers can hold. The front-most solid thing under the finger is asked first, then its
// parents, until one takes the finger.
class ITouchable {
public:
    virtual ~ITouchable() = default;

    virtual bool TakesTouch() const = 0;
    virtual void Pressed(const Finger&) {}
    virtual void Dragged(const Finger&) {}
    virtual void Released(const Finger&, bool over) = 0;  // `over`: still above the thing it came down on
    virtual void TouchLost() {}  // another component took over the finger, or the object went away

    // Once a finger has moved far enough: whether this takes it over from the component that holds it, as a
    // scroll view does from a button in it. It is then pressed where the drag began, and keeps the finger
    // wherever it goes.
    virtual bool TakesOver(const Finger&) const { return false; }

    // Takes the finger before anything in it can: a tap on a list that still flies only stops it.
    virtual bool Catches() const { return false; }

    // Whether a tap on it only leads back or onward. Such a tap counts whatever has just appeared, except
    // that a double click doesn't close what it has opened.
    virtual bool LeadsBack() const { return false; }

    // Whether it used the steps of the wheel. Up is positive.
    virtual bool Wheeled(float) { return false; }
};

// Leads each finger to what it touches, so two buttons can be tapped at once. Windows on their way out take
// no fingers, and taps that come too late (LateTaps) do nothing.
class Touch {
public:
    static constexpr float dragsFrom = 12;  // how far a finger may slip before its tap becomes a drag

    void Down(int id, Vec2 position, const Sight& sight);
    void Move(int id, Vec2 position);
    void Up(int id, const Sight& sight);
    void LetGo();  // all fingers, without a tap: they are somewhere else
    void Wheel(Vec2 position, float steps, const Sight& sight);

    // The back key taps the front-most button that leads back, such as the cross of a window. If a finger
    // couldn't tap that button, something else lies on top and has to be answered first.
    void PressBack(const Sight& sight);

    // A modal window comes or goes, or shows other things; true: it comes, and wasn't open before.
    void FrontChanges(bool isNew);

    void EndFrame(float seconds);  // forgets the lifted fingers, after everybody has seen them

    const std::vector<Finger>& Fingers() const { return _fingers; }

    // For how many seconds no finger had touched the screen when this frame began.
    float UntouchedFor() const { return _untouchedFor; }

    // The wheel's steps in this frame, unless the mouse was over the interface.
    float WorldWheel() const { return _worldWheel; }

    // The front-most object that stops a finger there; null when none does.
    static Object* Hit(const Sight& sight, Vec2 position, bool* overUi = nullptr);

private:
    struct Hold {
        int finger;
        Ref<Object> object;  // the one that was hit
        Vec2 grip;           // where it was hit, in its own coordinates
        Ref<Component> component;
        ITouchable* touchable;
        bool isDrag = false;  // then the finger stays with this component
    };

    static bool IsOver(const Finger& finger, const Hold& hold, const Sight& sight);
    Finger* Find(int id);
    Hold* Held(int id);
    void LoseHolds();
    void TakeOver(Hold& hold, const Finger& finger, Vec2 from);

    std::vector<Finger> _fingers;
    std::vector<Hold> _holds;
    float _worldWheel = 0;
    float _untouchedFor = 0;
    LateTaps _late;
};
