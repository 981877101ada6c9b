#pragma once

#include "engine/core/Promise.h"

namespace sdk {

class AppKnowledge;

enum class ResultVersionValidation { CorrectVersion, IncorrectVersion, NetworkError, InternalError };

// Whether the game asks for an update, because its version is too old. It takes ten seconds at most, and only
// a server that expects another one says that this one is incorrect.
Promise<ResultVersionValidation> ValidateVersion(Lifetime& life, const AppKnowledge& knowledge);

}  // namespace sdk
