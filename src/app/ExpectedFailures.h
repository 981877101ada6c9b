#pragma once

#include "foundation/ErrorHandler.h"

namespace app {

// Failures that are part of the game, such as a price that the player can't pay: the player was told, and
// nobody else needs to know. Those of the store and of videos are only worth a warning.
class ExpectedFailures final : public foundation::IExceptionProcessor {
public:
    Promise<bool> ProcessException(foundation::UnhandledError error) override;
};

}  // namespace app
