#include "foundation/LogExceptionProcessor.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"

namespace foundation {

namespace {

struct Seen {
    std::string className = "Exception";
    std::string message = "an exception without a text";
    std::exception_ptr inner = nullptr;
};

// An exception around others is of a class made for that: "_Nested_exception<std::runtime_error>".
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
    std::string info;
    std::string indent;
    for (std::exception_ptr one = error.exception; one; one = LookAt(one).inner) {
        const std::string_view trace = one == error.exception ? std::string_view(error.where) : "";
        info += Fill("{2}Message: {0}\n{2}Stacktrace:\n{2}{1}\n", {LookAt(one).message, trace, indent});
        indent += '\t';
    }
    LogTagged("ErrorHandling", LogLevel::Exception, LookAt(error.exception).className + " occured\n" + info);
    return false;
}

}  // namespace foundation
