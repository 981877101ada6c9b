#include "engine/core/Promise.h"

#include "engine/core/Expect.h"

#include <memory>

namespace {

// A callback that waits for a promise. It keeps the outcome alive, and owns itself.
class Reaction final : public Waiter, public LifetimeLink {
public:
    Reaction(Lifetime& life, const OutcomeRef& outcome, Callback<void(Outcome&)> call)
        : _outcome(outcome), _call(std::move(call)) {
        Join(life);
    }

    void Wake() override {
        const std::unique_ptr<Reaction> self(this);
        LifetimeLink::Leave();  // the callback may end the lifetime
        Guarded("a reaction to a promise", [this] { _call(*_outcome); });
    }

private:
    void LifetimeEnded() override { delete this; }

    OutcomeRef _outcome;
    Callback<void(Outcome&)> _call;
};

// One of the waits of a promise that combines several others.
template<class Whole>
struct Part final : Waiter {
    void Join(Whole& owner, const OutcomeRef& one) {
        whole = &owner;
        outcome = one;
        if (outcome->Now() == Outcome::State::Pending) {
            outcome->Add(*this);
        } else {
            whole->Ended(*this);
        }
    }
    void Wake() override { whole->Ended(*this); }

    Whole* whole = nullptr;
    OutcomeRef outcome;
};

// The outcome of All. It takes over the first failure and passes it on when the last promise has ended.
class Everyone final : public OutcomeOf<void> {
public:
    explicit Everyone(std::size_t count) : _parts(count), _pending(count) {}
    ~Everyone() override {
        if (_pending > 0 && _failure.error) {
            OutcomeRef(*new OutcomeOf<void>)->Settle(std::move(_failure));  // or the failure would be lost
        }
    }

    void Start(const std::vector<OutcomeRef>& outcomes) {
        for (std::size_t i = 0; i < outcomes.size(); ++i) {
            _parts[i].Join(*this, outcomes[i]);
        }
        if (outcomes.empty()) {
            Settle(State::Done);
        }
    }

    void Ended(const Part<Everyone>& part) {
        _cancelled |= part.outcome->Now() == State::Cancelled;
        if (part.outcome->Now() == State::Failed && !_failure.error) {
            _failure = part.outcome->LookAtFailure();
        }
        if (--_pending == 0) {
            _failure.error ? Settle(_failure) : Settle(_cancelled ? State::Cancelled : State::Done);
            WakeNext();
        }
    }

private:
    std::vector<Part<Everyone>> _parts;
    std::size_t _pending;
    Failure _failure{};
    bool _cancelled = false;
};

// The outcome of Any.
class Fastest final : public OutcomeOf<std::size_t> {
public:
    explicit Fastest(std::size_t count) : _parts(count) {}

    void Start(const std::vector<OutcomeRef>& outcomes) {
        for (std::size_t i = 0; i < outcomes.size() && Now() == State::Pending; ++i) {
            _parts[i].Join(*this, outcomes[i]);
        }
    }

    void Ended(const Part<Fastest>& part) {
        value = &part - _parts.data();
        _parts.clear();
        Settle(State::Done);
        WakeNext();
    }

private:
    std::vector<Part<Fastest>> _parts;
};

}  // namespace

void AnyPromise::ThrowUnlessDone() const {
    Expect(!Pending(), "The value of a promise was asked for before its end.");
    if (Failed()) {
        std::rethrow_exception(Error());
    }
    if (Cancelled()) {
        throw ::Cancelled();
    }
}

void AnyPromise::React(Lifetime& life, Callback<void(Outcome&)> call) const {
    if (life.Ended()) {
        return;
    }
    auto reaction = new Reaction(life, _outcome, std::move(call));
    if (Pending()) {
        _outcome->Add(*reaction);
    } else {
        reaction->Wake();
    }
}

Promise<> All(const PromiseList& promises) {
    auto everyone = new Everyone(promises.outcomes.size());
    Promise<> promise(*everyone);
    everyone->Start(promises.outcomes);
    return promise;
}

Promise<std::size_t> Any(const PromiseList& promises) {
    Expect(!promises.outcomes.empty(), "The first of no promises would never end.");
    auto fastest = new Fastest(promises.outcomes.size());
    Promise<std::size_t> promise(*fastest);
    fastest->Start(promises.outcomes);
    return promise;
}
