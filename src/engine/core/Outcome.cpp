#include "engine/core/Outcome.h"

#include "engine/core/Frame.h"

namespace {

// The waiters that have been woken and go on one after another. Each running call of Wake has such a list,
// and the innermost call has resumed whatever runs now.
LinkedList<Waiter>* woken = nullptr;

bool IsCancelled(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) {
        return true;
    } catch (...) {
        return false;
    }
}

}  // namespace

bool Outcome::Settle(State how) { return _state == State::Pending && (_state = how, true); }

bool Outcome::Settle(Failure failure) {
    if (IsCancelled(failure.error)) {
        return Settle(State::Cancelled);
    }
    if (!Settle(State::Failed)) {
        return false;
    }
    _failure = std::move(failure);
    AtFrameEnd([kept = OutcomeRef(*this)] {
        if (!kept->_lookedAt) {
            ReportFailure(kept->_failure.kind, kept->_failure.error, kept->_failure.where);
        }
    });
    return true;
}

void Outcome::Wake() {
    LinkedList<Waiter> mine;
    LinkedList<Waiter>* outer = std::exchange(woken, &mine);
    for (mine.TakeAll(_waiters); !mine.Empty();) {
        mine.TakeFirst().Wake();
    }
    woken = outer;
}

void Outcome::WakeNext() {
    if (!_waiters.Empty()) {
        woken->TakeAll(_waiters);
    }
}

void Abandon(OutcomeRef outcome) {
    if (!outcome) {
        return;
    }
    if (OnMainThread() && (outcome->Now() != Outcome::State::Pending || outcome.Alone())) {
        return;  // nobody is left to be told
    }
    AtFrameEnd([outcome = std::move(outcome)] { outcome->End(Outcome::State::Cancelled); });
}
