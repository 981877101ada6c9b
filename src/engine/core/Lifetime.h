#pragma once

#include "engine/core/LinkedList.h"

class Lifetime;

// Something that ends with a lifetime: a waiting flow, a subscription, a tween, a child lifetime. The object
// itself is the link in the lifetime's list, so that joining and leaving allocate nothing.
class LifetimeLink : public Linked<LifetimeLink> {
protected:
    ~LifetimeLink() = default;

    void Join(Lifetime& life);  // the lifetime must not have ended

private:
    friend Lifetime;

    // Called once, when this object has already left the list. The call may destroy it.
    virtual void LifetimeEnded() = 0;
};

// Everything that can run later belongs to a lifetime; when that ends, none of it runs any more. An object
// that dies before its scope has a lifetime of its own as its last member: `Lifetime life{scopeLife};`. To
// cancel an attempt, end its lifetime.
class Lifetime final : private LifetimeLink {
public:
    Lifetime() = default;
    explicit Lifetime(Lifetime& parent);  // a child, not a copy; it has ended if its parent has
    Lifetime(const Lifetime&) = delete;
    ~Lifetime();

    // Ends what belongs to it, the youngest first. A second call does nothing.
    void End();
    bool Ended() const { return _ended; }

private:
    friend LifetimeLink;

    void LifetimeEnded() override { End(); }
    void EndLinks();

    LinkedList<LifetimeLink> _links;  // the oldest first
    bool _ended = false;
    bool* _destroyed = nullptr;  // set while links end: one of them may own this lifetime
};
