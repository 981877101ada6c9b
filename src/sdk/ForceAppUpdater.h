#pragma once

#include "engine/core/Promise.h"

namespace sdk {

class AppKnowledge;

enum class ResultVersionValidation { CorrectVersion, IncorrectVersion, NetworkError, InternalError };

// Asks the server whether the game's version is too old. What the player may do then is decided in
// app/LoadState. It takes ten seconds at most, and only a server that expects another version says that this
// one is incorrect.
Promise<ResultVersionValidation> ValidateVersion(Lifetime& life, const AppKnowledge& knowledge);

}  // namespace sdk
