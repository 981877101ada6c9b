#include "engine/core/Failure.h"

#include "engine/core/Log.h"

namespace {

Callback<void(const Failure&)>& Hook() {
    static Callback<void(const Failure&)> hook;
    return hook;
}

void Append(std::string& text, const std::exception& error, std::size_t depth) {
    text.append(depth * 2, ' ').append(error.what());
    try {
        std::rethrow_if_nested(error);
    } catch (const std::exception& inner) {
        text += '\n';
        Append(text, inner, depth + 1);
    } catch (...) {
        text.append("\n").append((depth + 1) * 2, ' ').append("an exception without a text");
    }
}

}  // namespace

void SetFailureHook(Callback<void(const Failure&)> hook) { Hook() = std::move(hook); }

void ReportFailure(FailureKind kind, std::exception_ptr error, std::string_view where) {
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) {
        return;
    } catch (const QuietFailure&) {
        return;
    } catch (...) {
    }
    if (Hook()) {
        Hook()({kind, error, where});
        return;
    }
    LogException(error, where);
}

std::string TextOf(const std::exception_ptr& error) {
    std::string text;
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        Append(text, known, 0);
    } catch (const Cancelled&) {
        text = "cancelled";
    } catch (...) {
        text = "an exception without a text";
    }
    return text;
}
