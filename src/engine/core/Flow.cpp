#include "engine/core/Flow.h"

FlowBase::FlowBase(Outcome& outcome, Lifetime& life, Lifetime* attempt)
    : _outcome(outcome), _stopped(life.Ended() || (attempt && attempt->Ended())) {
    if (_stopped) {
        return;
    }
    _life.To(life);
    if (attempt) {
        _attempt.To(*attempt);
    }
}

void FlowBase::unhandled_exception() {
    _outcome->Settle(Failure{FailureKind::Flow, std::current_exception(), _function});
}

void FlowBase::WaitFor(Outcome& outcome, std::coroutine_handle<> self) {
    if (_stopped) {
        Cut(self);
        return;
    }
    _waiting = self;
    outcome.Add(*this);
}

void FlowBase::Wake() { std::exchange(_waiting, nullptr).resume(); }

void FlowBase::Stop() {
    _stopped = true;
    if (_waiting) {
        Cut(std::exchange(_waiting, nullptr));
    }
}

void FlowBase::Refuse(std::coroutine_handle<> self) {
    const OutcomeRef outcome = std::move(_outcome);
    self.destroy();
    outcome->Settle(Outcome::State::Cancelled);
}

void FlowBase::Cut(std::coroutine_handle<> self) {
    OutcomeRef outcome = std::move(_outcome);
    Leave();  // the destructors of its variables may end what it waits for
    self.destroy();
    Abandon(std::move(outcome));
}

void FlowBase::End(std::coroutine_handle<> self) noexcept {
    const OutcomeRef outcome = std::move(_outcome);
    self.destroy();
    outcome->Settle(Outcome::State::Done);
    outcome->WakeNext();
}
