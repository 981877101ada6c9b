#include "foundation/LogExceptionProcessor.h"

#include "engine/core/Log.h"
#include "engine/core/Type.h"

#include <fmt/format.h>

namespace foundation {

namespace {

struct Seen {
    std::string className = "Exception";
    std::string message = "an exception without a text";
    std::exception_ptr inner = nullptr;
};

// An exception that nests another is of a class made for that: "_Nested_exception<std::runtime_error>".
std::string ClassOf(const std::exception& exception) {
    std::string name = ShortNameOf(typeid(exception));
    std::erase(name, '>');
    return name.substr(name.find_last_of("<:") + 1);
}

std::exception_ptr InnerOf(const std::exception& exception) {
    try {
        std::rethrow_if_nested(exception);
    } catch (...) {
        return std::current_exception();
    }
    return nullptr;
}

Seen LookAt(const std::exception_ptr& exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& known) {
        return {ClassOf(known), known.what(), InnerOf(known)};
    } catch (...) {
        return {};
    }
}

}  // namespace

Promise<bool> LogExceptionProcessor::ProcessException(UnhandledError error) {
    Seen seen = LookAt(error.exception);
    std::string record = seen.className + " occured\n";
    std::string indent;
    const auto add = [&](std::string_view trace) {
        record += fmt::format("{2}Message: {0}\n{2}Stacktrace:\n{2}{1}\n", seen.message, trace, indent);
        indent += '\t';
    };
    add(error.where);
    while (seen.inner) {
        seen = LookAt(seen.inner);
        add("");
    }
    LogTagged("ErrorHandling", LogLevel::Exception, record);
    return false;
}

}  // namespace foundation
