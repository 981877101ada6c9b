#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <deque>
#include <exception>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>

namespace foundation {

struct UnhandledError {
    std::exception_ptr exception;
    std::string where;  // the function or class that failed, as far as it is known
};

class IExceptionProcessor {
public:
    virtual ~IExceptionProcessor() = default;

    // May take its time. True keeps the error from the processors after this one.
    virtual Promise<bool> ProcessException(UnhandledError error) = 0;
};

// A processor threw; what it threw is nested in this.
class ErrorHandlerProcessorException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Reports crashes: every exception that nobody handled while this object lives passes through the processors,
// one at a time, the lowest priority first.
class ErrorHandler {
public:
    ErrorHandler();
    ~ErrorHandler();
    ErrorHandler(const ErrorHandler&) = delete;

    // Each processor has a priority of its own; by default it is the number of processors before it.
    void RegisterProcessor(IExceptionProcessor& processor, std::optional<int> priority = std::nullopt);

    // When a processor throws, the errors that wait are still processed before the caller hears of it.
    void Process(UnhandledError error);
    bool ExceptionsProcessed() const { return _anyProcessed; }  // ever
    void ClearQueue() { _queue.clear(); }                       // the one being processed goes on

    template<class T>
    T* GetProcessor() const {  // the first such, null without one
        for (const auto& [priority, processor] : _processors) {
            if (auto* wanted = dynamic_cast<T*>(processor)) {
                return wanted;
            }
        }
        return nullptr;
    }

    Signal<const UnhandledError&> onErrorProcessStarted;
    Signal<const UnhandledError&> onErrorProcessFinished;  // also when a processor stopped it or threw

private:
    Promise<std::exception_ptr> ProcessQueue();  // gives what a processor threw

    std::deque<UnhandledError> _queue;
    std::map<int, IExceptionProcessor*> _processors;
    bool _processing = false;
    bool _anyProcessed = false;

public:
    Lifetime life;
};

}  // namespace foundation
