#include "engine/core/Phase.h"

Lifetime& Phase::Begin(Lifetime& parent) {
    End();
    return _life.emplace(parent);
}
