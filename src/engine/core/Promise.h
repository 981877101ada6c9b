#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Frame.h"
#include "engine/core/Lifetime.h"
#include "engine/core/Outcome.h"

#include <concepts>
#include <cstddef>
#include <exception>
#include <source_location>
#include <type_traits>
#include <utility>
#include <vector>

// The part of every promise that does not depend on the type of its value.
class AnyPromise {
public:
    bool Pending() const { return _outcome->Now() == Outcome::State::Pending; }
    bool Done() const { return _outcome->Now() == Outcome::State::Done; }
    bool Failed() const { return Error() != nullptr; }
    bool Cancelled() const { return _outcome->Now() == Outcome::State::Cancelled; }

    // Null unless it failed. A failure that nobody has looked at by the end of its frame is reported.
    std::exception_ptr Error() const { return _outcome->LookAtFailure().error; }

    // For those who build a new kind of wait.
    const OutcomeRef& Shared() const { return _outcome; }

protected:
    explicit AnyPromise(Outcome& outcome) : _outcome(outcome) {}

    void ThrowUnlessDone() const;
    void React(Lifetime& life, Callback<void(Outcome&)> call) const;

    OutcomeRef _outcome;
};

// Something that takes time and ends in one of three ways: done, failed or cancelled. Copies stand for the
// same thing, and letting go of them stops nothing.
//
// A function that returns a promise and contains `co_await` or `co_return` is a flow. It runs at once, up to
// its first wait, and stops where it waits when its lifetime ends. That lifetime is the public member `life`
// of its object (for a state of the game, its visit), or the first parameter of a free function, a
// `Lifetime&`. A member function with such a parameter ends with whichever lifetime ends first. Take
// parameters by value, or by reference to something that outlives the flow.
template<class T = void>
class Promise final : public AnyPromise {
public:
    // Done from the start, for functions that need not wait: `return price;` or `return {};`.
    Promise(typename OutcomeOf<T>::Value value) : Promise(*new OutcomeOf<T>) {
        Typed().Complete(std::move(value));
    }
    Promise() requires std::is_void_v<T> : Promise(Nothing()) {}

    explicit Promise(OutcomeOf<T>& outcome) : AnyPromise(outcome) {}

    // Throws what it failed with, or `Cancelled`. It must have ended.
    std::add_lvalue_reference_t<const T> Value() const& {
        ThrowUnlessDone();
        if constexpr (!std::is_void_v<T>) {
            return *Typed().value;
        }
    }

    // The same for a promise that is given away. The value moves if nobody else can ask for it.
    T Value() && {
        ThrowUnlessDone();
        if constexpr (!std::is_void_v<T>) {
            if constexpr (std::is_copy_constructible_v<T>) {
                if (!_outcome.Alone()) {
                    return *Typed().value;
                }
            }
            return std::move(*Typed().value);
        }
    }

    // Calls f with the value: inside the call that completes the promise, or at once if it is already done.
    template<class F>
    Promise Then(Lifetime& life, F f) const {
        const Promise same = *this;  // f may destroy this one
        React(life, [f = std::move(f)](Outcome& outcome) mutable {
            if (outcome.Now() != Outcome::State::Done) {
                return;
            }
            if constexpr (std::is_void_v<T>) {
                f();
            } else {
                f(std::as_const(*static_cast<OutcomeOf<T>&>(outcome).value));
            }
        });
        return same;
    }

    // The same, but without the value and whichever way it ends.
    template<class F>
    Promise Finally(Lifetime& life, F f) const {
        const Promise same = *this;
        React(life, [f = std::move(f)](Outcome&) mutable { f(); });
        return same;
    }

private:
    OutcomeOf<T>& Typed() const { return static_cast<OutcomeOf<T>&>(*_outcome); }
};

// The writing end of a promise. Only the first call that ends the promise counts; later ones do nothing and
// return false. If it is dropped before that, its promise is cancelled at the end of the frame. It may be
// moved to another thread and used there. The promise then ends on the main thread, at the end of the frame.
template<class T = void>
class Deferred {
public:
    using Value = typename OutcomeOf<T>::Value;

    Deferred() : _outcome(*new OutcomeOf<T>) {}
    Deferred(Deferred&&) noexcept = default;
    Deferred& operator=(Deferred other) noexcept {
        std::swap(_outcome, other._outcome);
        return *this;
    }
    ~Deferred() { Abandon(std::move(_outcome)); }

    Promise<T> Get() const { return Promise<T>(static_cast<OutcomeOf<T>&>(*_outcome)); }

    // Those who wait go on inside this call: put your own data in order first.
    bool Complete(Value value) {
        return End([value = std::move(value)](Outcome& outcome) mutable {
            return static_cast<OutcomeOf<T>&>(outcome).Complete(std::move(value));
        });
    }
    bool Complete() requires std::is_void_v<T> { return Complete(Nothing()); }

    // Takes an exception, or what std::current_exception() gives.
    template<std::derived_from<std::exception> E>
    bool Fail(E error, std::source_location from = std::source_location::current()) {
        return Fail(std::make_exception_ptr(std::move(error)), from);
    }
    bool Fail(std::exception_ptr error, std::source_location from = std::source_location::current()) {
        return End([failure = Failure{FailureKind::Promise, std::move(error), from.function_name()}](
                       Outcome& outcome) { return outcome.End(failure); });
    }

    bool Cancel() {
        return End([](Outcome& outcome) { return outcome.End(Outcome::State::Cancelled); });
    }

private:
    template<class F>
    bool End(F end) {
        if (!_outcome) {
            return false;
        }
        if (OnMainThread()) {
            return end(*_outcome);
        }
        AtFrameEnd([outcome = std::move(_outcome), end = std::move(end)]() mutable { end(*outcome); });
        return true;
    }

    OutcomeRef _outcome;
};

// Promises of any types, one by one or in vectors.
class PromiseList {
public:
    template<class... P>
    explicit PromiseList(const P&... promises) {
        (Add(promises), ...);
    }

    std::vector<OutcomeRef> outcomes;

private:
    void Add(const AnyPromise& promise) { outcomes.push_back(promise.Shared()); }
    template<class T>
    void Add(const std::vector<Promise<T>>& promises) {
        for (const Promise<T>& promise : promises) {
            Add(promise);
        }
    }
};

// Ends when all have ended: failed with the first failure, else cancelled if one was, else done.
[[nodiscard]] Promise<> All(const PromiseList& promises);
template<class... P>
[[nodiscard]] Promise<> All(const P&... promises) {
    return All(PromiseList(promises...));
}

// Done when the first has ended in any way. Gives its index; the others go on.
[[nodiscard]] Promise<std::size_t> Any(const PromiseList& promises);
template<class... P>
[[nodiscard]] Promise<std::size_t> Any(const P&... promises) {
    return Any(PromiseList(promises...));
}

#include "engine/core/Flow.h"  // so that functions which return a promise can be flows
