#pragma once

#include "engine/core/Promise.h"

namespace sdk {

class AppKnowledge;

enum class ResultVersionValidation { CorrectVersion, IncorrectVersion, NetworkError, InternalError };

// Whether this is the version that players are expected to have. It takes ten seconds at most, and only a
// server that expects another one says that this one is incorrect.
Promise<ResultVersionValidation> ValidateVersion(Lifetime& life, const AppKnowledge& knowledge);

}  // namespace sdk
