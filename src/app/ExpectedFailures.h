#pragma once

#include "foundation/ErrorHandler.h"

namespace app {

// Failures that are part of the game, such as a price that the player can't pay: he was told so, and nobody
// else needs to hear of it. Those of the store and of videos are only worth a warning.
class ExpectedFailures final : public foundation::IExceptionProcessor {
public:
    Promise<bool> ProcessException(foundation::UnhandledError error) override;
};

}  // namespace app
