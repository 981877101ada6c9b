#include "foundation/ErrorHandler.h"

#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"

#include <algorithm>

namespace foundation {

namespace {

void LogFault(const std::exception_ptr& thrown) { LogException(thrown, "an exception processor"); }

[[noreturn]] void ThrowAround(const std::exception_ptr& thrown) {
    try {
        std::rethrow_exception(thrown);
    } catch (...) {
        std::throw_with_nested(ErrorHandlerProcessorException("Error in processing"));
    }
}

}  // namespace

ErrorHandler::ErrorHandler() {
    SetFailureHook([this](const Failure& failure) {
        try {
            Process({failure.error, std::string(failure.where)});
        } catch (const ErrorHandlerProcessorException&) {
            LogFault(std::current_exception());
        }
    });
}

ErrorHandler::~ErrorHandler() { SetFailureHook({}); }

void ErrorHandler::RegisterProcessor(IExceptionProcessor& processor, std::optional<int> priority) {
    const bool known = std::ranges::any_of(
        _processors, [&processor](const auto& registered) { return registered.second == &processor; });
    Expect(!known, "A processor is registered once.");
    const int place = priority.value_or(static_cast<int>(_processors.size()));
    Expect(_processors.emplace(place, &processor).second, "Each processor has a priority of its own.");
}

void ErrorHandler::Process(UnhandledError error) {
    Expect(error.exception != nullptr, "There is an exception to process.");
    _anyProcessed = true;
    _queue.push_back(std::move(error));
    if (_processing) {
        return;
    }
    const Promise<std::exception_ptr> thrown = ProcessQueue();
    if (thrown.Pending()) {
        thrown.Then(life, [](const std::exception_ptr& late) {
            if (late) {
                LogFault(late);
            }
        });
    } else if (thrown.Value()) {
        ThrowAround(thrown.Value());
    }
}

Promise<std::exception_ptr> ErrorHandler::ProcessQueue() {
    std::exception_ptr thrown;
    _processing = true;
    while (!_queue.empty()) {
        const UnhandledError error = std::move(_queue.front());
        _queue.pop_front();
        onErrorProcessStarted.Raise(error);
        for (const auto& [priority, processor] : _processors) {
            try {
                if (co_await processor->ProcessException(error)) {
                    break;
                }
            } catch (const Cancelled&) {  // the processor ended before it was done
            } catch (...) {
                thrown = std::current_exception();
                break;
            }
        }
        onErrorProcessFinished.Raise(error);
    }
    _processing = false;
    co_return thrown;
}

}  // namespace foundation
