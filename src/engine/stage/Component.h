#pragma once

#include "engine/core/Lifetime.h"
#include "engine/stage/Ref.h"

class Object;

// Gives an object of the stage a behaviour. A component is made with its object, is told what happens to it
// by the calls below, and dies with it. Its fields are filled, and its services given, before the first of
// them.
//
// Order: Created for every component of a new view, parents first, also in inactive objects; Enabled for the
// active ones; Start before the first Update. Enabled and Disabled strictly alternate. On destruction
// Disabled, Destroyed.
class Component : public Tracked {
public:
    using KnownAs = Component;  // by the makers of views

    ~Component() override;

    Object& Owner() const { return *_owner; }

    // Switches this one behaviour off while its object stays as it is.
    void SetOn(bool on);
    bool IsOn() const { return _on; }
    bool IsEnabled() const { return _enabled; }  // switched on, in an object that is active with all above it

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
    // Each until the empty call above was made once: most components have none of their own.
    bool _updates = true;
    bool _lateUpdates = true;
    bool _layouts = true;
};
