#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Failure.h"
#include "engine/core/Lifetime.h"

#include <cstddef>
#include <memory>
#include <vector>

// The part of every signal that does not depend on its arguments: the list of handlers, which stays valid
// while they end lifetimes, subscribe, raise again or destroy the signal itself.
class HandlerList {
public:
    struct Handler : LifetimeLink {
        virtual ~Handler() = default;
        void JoinLifetime(Lifetime& life, HandlerList& list);

        HandlerList* list = nullptr;

    private:
        void LifetimeEnded() override;
    };

    // One raise. It sees the handlers that were there when it began, less those that have gone since.
    class Walk {
    public:
        explicit Walk(const std::shared_ptr<HandlerList>& list);
        ~Walk();
        Walk(const Walk&) = delete;
        Handler* Next();

    private:
        std::shared_ptr<HandlerList> _list;
        std::size_t _next = 0;
        std::size_t _end;
    };

    void Add(Lifetime& life, std::unique_ptr<Handler> handler);
    void Clear();
    bool Empty() const { return _count == 0; }

private:
    void Remove(Handler& handler);
    void Compact();

    std::vector<std::unique_ptr<Handler>> _handlers;  // empty places are left by those removed during a walk
    std::vector<std::unique_ptr<Handler>> _removed;   // one of them may be running
    std::size_t _count = 0;
    int _walks = 0;
};

// Tells its subscribers at once, inside the call, in the order in which they came. A handler lives as long as
// the lifetime it was subscribed with. It may end that lifetime, subscribe others (they are told from the
// next raise on) or raise again. One that throws is reported and does not stop the others.
template<class... A>
class Signal {
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;
    ~Signal() {
        if (_handlers) {
            _handlers->Clear();
        }
    }

    // With a lifetime that has ended, this does nothing.
    void Subscribe(Lifetime& life, Callback<void(A...)> call) {
        if (life.Ended()) {
            return;
        }
        if (!_handlers) {
            _handlers = std::make_shared<HandlerList>();
        }
        _handlers->Add(life, std::make_unique<Typed>(std::move(call)));
    }

    void Raise(const A&... arguments) const {
        if (!_handlers || _handlers->Empty()) {
            return;
        }
        HandlerList::Walk walk(_handlers);
        while (HandlerList::Handler* handler = walk.Next()) {
            Guarded("a signal's handler", [&] { static_cast<Typed*>(handler)->call(arguments...); });
        }
    }

    bool HasSubscribers() const { return _handlers && !_handlers->Empty(); }

private:
    struct Typed final : HandlerList::Handler {
        explicit Typed(Callback<void(A...)> callback) : call(std::move(callback)) {}
        Callback<void(A...)> call;
    };

    std::shared_ptr<HandlerList> _handlers;  // made by the first subscriber: most signals never have one
};
