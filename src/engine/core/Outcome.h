#pragma once

#include "engine/core/Failure.h"
#include "engine/core/LinkedList.h"

#include <optional>
#include <type_traits>
#include <utility>

// Something that goes on when an outcome has ended: a flow, a reaction, a combination of promises.
class Waiter : public Linked<Waiter> {
public:
    virtual void Wake() = 0;  // called once, after this object has left the list. May destroy it.

protected:
    ~Waiter() = default;
};

// The state that a promise shares with the code that will end it: how it ended or, until then, who waits for
// its end. Belongs to the main thread.
class Outcome {
public:
    enum class State : unsigned char { Pending, Done, Failed, Cancelled };

    Outcome() = default;
    Outcome(const Outcome&) = delete;
    virtual ~Outcome() = default;

    State Now() const { return _state; }

    void Add(Waiter& waiter) { _waiters.Add(waiter); }

    // Ends it with a state or a failure and lets those who wait go on, inside the call. Only the first end
    // counts; a later one does nothing and returns false.
    template<class How>
    bool End(How how) {
        if (!Settle(std::move(how))) {
            return false;
        }
        Wake();
        return true;
    }

    // The two halves of End, for a flow. Those who wait go on only when the flow has left the stack: a long
    // chain of flows that end one another needs no deeper stack than a short one.
    bool Settle(State how);
    bool Settle(Failure failure);
    void WakeNext();

    // Holds an error only if it failed. A failure that nobody looks at by the end of the frame is reported.
    const Failure& LookAtFailure() {
        _lookedAt = _state == State::Failed;
        return _failure;
    }

private:
    friend class OutcomeRef;

    void Wake();

    LinkedList<Waiter> _waiters;
    Failure _failure{};
    unsigned _refs = 0;
    State _state = State::Pending;
    bool _lookedAt = false;
};

struct Nothing {};

template<class T>
struct OutcomeOf : Outcome {
    using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;
    std::optional<Value> value;  // may be missing if T is void

    bool Complete(Value with) {
        if (Now() != State::Pending) {
            return false;
        }
        value.emplace(std::move(with));
        return End(State::Done);
    }
};

// Keeps an outcome alive. A move doesn't touch the outcome, so a reference may pass through another thread.
class OutcomeRef {
public:
    OutcomeRef() = default;
    explicit OutcomeRef(Outcome& outcome) : _outcome(&outcome) { ++outcome._refs; }
    OutcomeRef(const OutcomeRef& other) : _outcome(other._outcome) {
        if (_outcome) {
            ++_outcome->_refs;
        }
    }
    OutcomeRef(OutcomeRef&& other) noexcept : _outcome(std::exchange(other._outcome, nullptr)) {}
    OutcomeRef& operator=(OutcomeRef other) noexcept {
        std::swap(_outcome, other._outcome);
        return *this;
    }
    ~OutcomeRef() {
        if (_outcome && --_outcome->_refs == 0) {
            delete _outcome;
        }
    }

    explicit operator bool() const { return _outcome != nullptr; }
    Outcome* operator->() const { return _outcome; }
    Outcome& operator*() const { return *_outcome; }
    bool Alone() const { return _outcome->_refs == 1; }

private:
    Outcome* _outcome = nullptr;
};

// For an owner that will no longer end the outcome. Those who wait are told at the end of the frame, not in
// the middle of a teardown. Any thread may call this.
void Abandon(OutcomeRef outcome);
