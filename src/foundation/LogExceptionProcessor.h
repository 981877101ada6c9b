#pragma once

#include "foundation/ErrorHandler.h"

namespace foundation {

// Logs an error with all exceptions nested in it as one record under "ErrorHandling".
class LogExceptionProcessor final : public IExceptionProcessor {
public:
    Promise<bool> ProcessException(UnhandledError error) override;
};

}  // namespace foundation
