#include "engine/core/Signal.h"

#include <algorithm>

void HandlerList::Handler::JoinLifetime(Lifetime& life, HandlerList& owner) {
    list = &owner;
    Join(life);
}

void HandlerList::Handler::LifetimeEnded() { list->Remove(*this); }

HandlerList::Walk::Walk(const std::shared_ptr<HandlerList>& list)
    : _list(list), _end(list->_handlers.size()) {
    ++_list->_walks;
}

HandlerList::Walk::~Walk() {
    if (--_list->_walks == 0) {
        _list->Compact();
    }
}

HandlerList::Handler* HandlerList::Walk::Next() {
    while (_next < _end) {
        if (Handler* handler = _list->_handlers[_next++].get()) {
            return handler;
        }
    }
    return nullptr;
}

void HandlerList::Add(Lifetime& life, std::unique_ptr<Handler> handler) {
    handler->JoinLifetime(life, *this);
    _handlers.push_back(std::move(handler));
    ++_count;
}

void HandlerList::Clear() {
    for (std::unique_ptr<Handler>& handler : _handlers) {
        if (handler) {
            _removed.push_back(std::move(handler));
        }
    }
    _count = 0;
    if (_walks == 0) {
        Compact();
    }
}

void HandlerList::Remove(Handler& handler) {
    auto place = std::find_if(_handlers.begin(), _handlers.end(),
                              [&](const auto& one) { return one.get() == &handler; });
    if (place == _handlers.end()) {
        return;  // the signal is gone and its handler only waits for the end of its own call
    }
    _removed.push_back(std::move(*place));
    --_count;
    if (_walks == 0) {
        Compact();
    }
}

void HandlerList::Compact() {
    std::erase(_handlers, nullptr);
    // Destroying what a handler captured may end lifetimes, and so come back here.
    std::vector<std::unique_ptr<Handler>> removed = std::move(_removed);
    _removed.clear();
}
