#pragma once

#include "engine/core/Lifetime.h"
#include "engine/stage/Ref.h"

class Object;

// Gives an object of the stage a behaviour. A component is made with its object, is told what happens to it
// by the calls below, and dies with it. Its fields and services are set before the first of these calls.
//
// Order: Created for every component of a new view, parents first, even in inactive objects; Enabled for the
// active ones; Start before the first Update. Enabled and Disabled strictly alternate. On destruction:
// Disabled, then Destroyed.
class Component : public Tracked {
public:
    using KnownAs = Component;  // to the code that makes views

    ~Component() override;

    Object& Owner() const { return *_owner; }

    // Switches only this behaviour on or off; its object stays as it is.
    void SetOn(bool on);
    bool IsOn() const { return _on; }
    bool IsEnabled() const { return _enabled; }  // switched on, and its object and all parents are active

    Lifetime life;  // ends after Destroyed: flows, subscriptions and tweens of this component belong to it

protected:
    Component();

    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Disabled() {}
    virtual void Start() {}
    virtual void Destroyed() {}
    virtual void Update(float deltaTime);
    virtual void LateUpdate(float deltaTime);
    virtual void RectChanged() {}  // layout gave the object another size
    virtual void LayoutDone();     // after every layout that changed the size of anything

private:
    friend Object;
    friend class Layout;
    friend class Stage;

    Object* _owner = nullptr;
    bool _on = true;
    bool _created = false;
    bool _enabled = false;
    bool _started = false;
    // Each is true until the empty default above has run: most components don't override it.
    bool _updates = true;
    bool _lateUpdates = true;
    bool _layouts = true;
};
