#include "engine/core/Lifetime.h"

#include "engine/core/Expect.h"

void LifetimeLink::Join(Lifetime& life) {
    Expect(!life._ended, "Nothing can join a lifetime that has ended.");
    life._links.Add(*this);
}

Lifetime::Lifetime(Lifetime& parent) {
    if (parent._ended) {
        _ended = true;
    } else {
        Join(parent);
    }
}

Lifetime::~Lifetime() {
    _ended = true;
    EndLinks();
    if (_destroyed) {
        *_destroyed = true;
    }
}

void Lifetime::End() {
    if (_ended) {
        return;
    }
    _ended = true;
    Leave();
    bool destroyed = false;
    _destroyed = &destroyed;
    EndLinks();
    if (!destroyed) {
        _destroyed = nullptr;
    }
}

void Lifetime::EndLinks() {
    const bool* destroyed = _destroyed;
    while (!(destroyed && *destroyed) && !_links.Empty()) {
        _links.TakeLast().LifetimeEnded();
    }
}
