#pragma once

#include "engine/core/Callback.h"

#include <exception>
#include <string>
#include <string_view>

// Thrown into a flow that waits for something that will never come. It is not a std::exception, so that
// `catch (const std::exception&)` lets it pass, and a flow that doesn't catch it ends as cancelled.
struct Cancelled {};

// A base for exceptions that only stop what the player was about to do, such as buy something they can't pay
// for. The player already knows why, so they are not reported.
struct QuietFailure {
protected:
    ~QuietFailure() = default;
};

enum class FailureKind {
    Flow,     // a flow ended with an exception that nobody looked at
    Promise,  // a promise was failed by hand and nobody looked at it
    Call,     // a listener, a continuation or a system threw; the next one runs
};

struct Failure {
    FailureKind kind;
    std::exception_ptr error;
    std::string_view where;  // the function or class that failed, as far as it is known
};

// The hook hears of every failure that nobody handled. Without a hook, failures are logged.
void SetFailureHook(Callback<void(const Failure&)> hook);

// Cancelled and quiet failures are not reported.
void ReportFailure(FailureKind kind, std::exception_ptr error, std::string_view where);

// The exception's message, then those of the exceptions nested in it, each on an indented line of its own.
std::string TextOf(const std::exception_ptr& error);

// Makes one of several calls that must not stop each other: an exception is reported and goes no further.
template<class F>
void Guarded(std::string_view where, F&& call) {
    try {
        call();
    } catch (...) {
        ReportFailure(FailureKind::Call, std::current_exception(), where);
    }
}
