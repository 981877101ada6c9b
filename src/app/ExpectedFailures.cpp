#include "app/ExpectedFailures.h"

#include "economy/InsufficientlyException.h"

namespace app {

Promise<bool> ExpectedFailures::ProcessException(foundation::UnhandledError error) {
    try {
        std::rethrow_exception(error.exception);
    } catch (const economy::InsufficientlyException&) {
        return true;
    } catch (...) {
        return false;
    }
}

}  // namespace app
