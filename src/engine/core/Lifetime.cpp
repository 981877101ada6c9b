#include "engine/core/Lifetime.h"

#include "engine/core/Expect.h"

void LifetimeLink::Join(Lifetime& life) {
    Expect(!life._ended, "Nothing can join a lifetime that has ended.");
    Leave();
    LifetimeLink& ring = life._ring;
    _previous = ring._previous;
    _next = &ring;
    _previous->_next = this;
    ring._previous = this;
}

void LifetimeLink::Leave() {
    if (_next) {
        _previous->_next = _next;
        _next->_previous = _previous;
        _previous = _next = nullptr;
    }
}

Lifetime::Lifetime() { _ring._previous = _ring._next = &_ring; }

Lifetime::Lifetime(Lifetime& parent) : Lifetime() {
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
    while (!(destroyed && *destroyed) && _ring._previous != &_ring) {
        LifetimeLink& youngest = *_ring._previous;
        youngest.Leave();
        youngest.LifetimeEnded();
    }
}
