#pragma once

#include "engine/core/Promise.h"

namespace sdk {

class AppKnowledge;

enum class ResultVersionValidation { CorrectVersion, IncorrectVersion, NetworkError, InternalError };

// Asks the server whether the game's version is too old. What the player may do then is decided in
// app/LoadState. The check takes ten seconds at most. A version is only incorrect if the server expects
// another one.
Promise<ResultVersionValidation> ValidateVersion(Lifetime& life, const AppKnowledge& knowledge);

}  // namespace sdk
