#pragma once

#include "engine/core/Promise.h"

#include <concepts>
#include <coroutine>

// The part of a running flow that does not depend on what it promises. It lives in the flow's own memory, and
// so does the flow's link in a list of waiters: a wait allocates nothing and leaves nothing behind.
class FlowBase : private Waiter {
public:
    struct Start {
        FlowBase& flow;
        bool await_ready() const { return !flow._stopped; }
        void await_suspend(std::coroutine_handle<> self) { flow.Refuse(self); }
        void await_resume() const {}
    };

    struct Finish {
        FlowBase& flow;
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<> self) noexcept { flow.End(self); }
        void await_resume() const noexcept {}
    };

    template<class T>
    struct Wait {
        FlowBase& flow;
        Promise<T> promise;
        bool await_ready() const { return !flow._stopped && !promise.Pending(); }
        void await_suspend(std::coroutine_handle<> self) { flow.WaitFor(*promise.Shared(), self); }
        T await_resume() { return std::move(promise).Value(); }
    };

    Start initial_suspend(std::source_location function = std::source_location::current()) {
        _function = function.function_name();
        return {*this};
    }
    Finish final_suspend() noexcept { return {*this}; }
    void unhandled_exception();

    template<class T>
    Wait<T> await_transform(Promise<T> promise) {
        return {*this, std::move(promise)};
    }

protected:
    FlowBase(Outcome& outcome, Lifetime& life, Lifetime* attempt);
    ~FlowBase() = default;

    Outcome& Result() { return *_outcome; }

private:
    struct Bond final : LifetimeLink {
        explicit Bond(FlowBase& owner) : flow(owner) {}
        void To(Lifetime& life) { Join(life); }
        void LifetimeEnded() override { flow.Stop(); }
        FlowBase& flow;
    };

    void WaitFor(Outcome& outcome, std::coroutine_handle<> self);
    void Wake() override;
    void Stop();

    // These destroy this object with the flow.
    void Refuse(std::coroutine_handle<> self);
    void Cut(std::coroutine_handle<> self);
    void End(std::coroutine_handle<> self) noexcept;

    OutcomeRef _outcome;
    std::coroutine_handle<> _waiting;  // null while it runs
    const char* _function = nullptr;
    bool _stopped = false;  // one of its lifetimes has ended
    Bond _life{*this};
    Bond _attempt{*this};
};

template<class T>
class FlowResult : public FlowBase {
public:
    void return_value(T value) { static_cast<OutcomeOf<T>&>(Result()).value.emplace(std::move(value)); }

protected:
    using FlowBase::FlowBase;
    ~FlowResult() = default;
};

template<>
class FlowResult<void> : public FlowBase {
public:
    void return_void() {}

protected:
    using FlowBase::FlowBase;
    ~FlowResult() = default;
};

template<class T>
concept IsLifetime = std::same_as<std::remove_cvref_t<T>, Lifetime>;

template<class T>
concept HasLife = requires(T& owner) {
    { owner.life } -> std::convertible_to<const Lifetime&>;
};

// An owner that comes and goes, such as a state of the game. Its flows end each time it goes.
template<class T>
concept HasVisits = !HasLife<T> && requires(T& owner) {
    { owner.Visit() } -> std::same_as<Lifetime&>;
};

// The compiler creates one of these for each call of a flow. The constructor gets the object of a member
// function, then the parameters.
template<class T>
class Flow final : public FlowResult<T> {
public:
    template<class First, class... Rest>
    explicit Flow(First& first, Rest&... rest)
        : FlowResult<T>(*new OutcomeOf<T>, LifeOf(first), AttemptOf(rest...)) {}

    Promise<T> get_return_object() { return Promise<T>(static_cast<OutcomeOf<T>&>(this->Result())); }

private:
    static Lifetime& LifeOf(Lifetime& life) { return life; }
    static Lifetime& LifeOf(HasLife auto& owner) {
        return const_cast<Lifetime&>(owner.life);  // flows may belong to an object that they only read
    }
    static Lifetime& LifeOf(HasVisits auto& owner) { return owner.Visit(); }

    static Lifetime* AttemptOf() { return nullptr; }
    template<class Next, class... Rest>
    static Lifetime* AttemptOf(Next& next, Rest&...) {
        if constexpr (IsLifetime<Next>) {
            return &next;
        } else {
            return nullptr;
        }
    }
};

// A flow's parameters must outlive the call that starts it. A text that the caller puts together for the call
// doesn't.
template<class T>
concept OutlivesCall = !std::is_rvalue_reference_v<T> && !std::same_as<T, const std::string&> &&
                       !std::same_as<std::remove_cvref_t<T>, std::string_view>;

template<class First = void, class...>
constexpr bool belongsToLife = IsLifetime<First> || HasLife<First> || HasVisits<First>;

template<class T, class... A>
struct std::coroutine_traits<Promise<T>, A...> {
    static_assert(belongsToLife<A...>,
                  "A flow belongs to a lifetime: give its class a public member `life`, or "
                  "make it a free function whose first parameter is a `Lifetime&`.");
    static_assert((OutlivesCall<A> && ...),
                  "A flow outlives its call: it takes text as `std::string`, and nothing by `&&`.");
    using promise_type = Flow<T>;
};
